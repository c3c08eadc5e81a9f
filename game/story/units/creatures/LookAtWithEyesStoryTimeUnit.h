#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A creature looks at a place, until it is told to stop or to look at something else.
class LookAtWithEyesStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Position = valueInput<glm::vec3>("Position");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->LookAtWithEyes(Position(flow), true);
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Position;
};

}  // namespace nibbets
