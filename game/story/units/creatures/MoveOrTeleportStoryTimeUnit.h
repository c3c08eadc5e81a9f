#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/units/creatures/PutOnFloor.h"
#include "game/story/units/creatures/Walker.h"

namespace nibbets {

// A creature walks to a place, or is put there at once if it is out of sight.
class MoveOrTeleportStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Target = valueInput<glm::vec3>("Target");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto animal = Walker(AnimalInput(flow), "walk");
    if (animal->skeletonAnimation->isVisible()) {
      animal->WalkTo(Target(flow), WhenThere(WhenComplete()), true, true, 1);
      return nullptr;
    }
    PutOnFloor(animal, Target(flow));
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
};

}  // namespace nibbets
