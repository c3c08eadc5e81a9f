#pragma once

#include "game/backbone/IClickable.h"
#include "game/creatures/BabyAnimal.h"

namespace nibbets {

// An egg in the nursery. A tap opens the view in which it hatches.
class Egg : public BabyAnimal, public IClickable {
 public:
  void OpenHatchingScreen(bool instant);

  std::string GetAnimalKey() override { return animalKey; }
  void GetInterrupted(bool, Callback callback) override {
    if (callback) callback();
  }
  void StartEating(Ref<Food>) override {}  // not yet
  void StartSleeping() override {}

  void OnClickStart(glm::vec3) override {}
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override { OpenHatchingScreen(false); }
  void OnClickCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  static void describe(Type<Egg>& type) { type.base<BabyAnimal>(); }
};

}  // namespace nibbets
