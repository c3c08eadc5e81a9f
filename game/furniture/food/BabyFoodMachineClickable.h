#pragma once

#include "game/backbone/touches/IClickable.h"
#include "game/furniture/food/BabyFoodMachine.h"

namespace nibbets {

// The bottles in the machine: a finger that moves away from them takes one along. A tap is one on the machine.
class BabyFoodMachineClickable : public Component, public IClickable {
 public:
  Ref<BabyFoodMachine> foodMachine;  // above it

  void OnClickStart(glm::vec3) override { pressed = true; }
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3 touchPos) override {
    if (!std::exchange(pressed, false)) return;
    foodMachine->OnClickStart(touchPos);
    foodMachine->OnClickEnd(touchPos);
  }
  void OnClickCanceled(glm::vec3 touchPos) override {
    pressed = false;
    foodMachine->BottleClick(touchPos);
  }
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onStarted() override { foodMachine = object->getInParents<BabyFoodMachine>(); }

 private:
  bool pressed = false;
};

}  // namespace nibbets
