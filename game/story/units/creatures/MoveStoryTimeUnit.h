#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A creature walks somewhere. One that cannot get there leaves the story waiting.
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
    const auto animal = AnimalInput(flow).as<GrownAnimal>();
    if (!animal) throw std::runtime_error("Animal must be GrownAnimal (Adult or Kid) in order to be able to walk!");
    const auto arrived = [complete = WhenComplete()](bool success) {
      if (success) complete();
    };
    animal->WalkTo(Target(flow), arrived, Animate(flow), true, Speed(flow));
    return nullptr;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
  ValueInput<bool> Animate;
  ValueInput<float> Speed;
};

}  // namespace nibbets
