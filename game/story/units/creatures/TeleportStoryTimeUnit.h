#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseFloor.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Puts a creature onto the floor somewhere else, at once.
class TeleportStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Target = valueInput<glm::vec3>("Target");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto animal = AnimalInput(flow);
    const auto target = Target(flow);
    const glm::vec3 floor(target.x, HouseFloor::GetFloorYFromZStatic(target.z), target.z);
    const auto grown = animal.as<GrownAnimal>();
    if (const auto agent = grown ? grown->animalAI->navigation_agent : Ref<NavAgent>(); agent && agent->warp(floor)) return OnComplete;
    animal->transform->setPosition(floor + glm::vec3(0, 0.18f, 0));
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
};

}  // namespace nibbets
