#pragma once

#include "game/backbone/touches/IClickable.h"
#include "game/furniture/food/BabyFoodMachine.h"

namespace nibbets {

// The bottles in the milk machine. A finger that moves away from them takes one along; a tap counts as a tap on the machine.
class BabyFoodMachineClickable : public Component, public IClickable {
 public:
  Ref<BabyFoodMachine> foodMachine;  // on a parent object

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
