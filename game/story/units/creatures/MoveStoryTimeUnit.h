#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/units/creatures/Walker.h"

namespace nibbets {

// A creature walks to a place. If it cannot get there, the story does not go on from here.
class MoveStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Target = valueInput<glm::vec3>("Target");
    Animate = valueInput<bool>("Do Animate?", true);
    Speed = valueInput<float>("Speed", -1);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    Walker(AnimalInput(flow), "walk")->WalkTo(Target(flow), WhenThere(WhenComplete()), Animate(flow), true, Speed(flow));
    return nullptr;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
  ValueInput<bool> Animate;
  ValueInput<float> Speed;
};

}  // namespace nibbets
