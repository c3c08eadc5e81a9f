#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/units/creatures/Walker.h"

namespace nibbets {

// A creature jumps to a place. If it does not get there, the story does not go on from here.
class JumpStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Target = valueInput<glm::vec3>("Target");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    Walker(AnimalInput(flow), "jump")
        ->Jump(Target(flow), -1, -1, false, JumpLandingType::Instant, WhenThere(WhenComplete()), {}, "N2-pet-jump-from floor",
               "N2-pet-land-on-floor");
    return nullptr;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
};

}  // namespace nibbets
