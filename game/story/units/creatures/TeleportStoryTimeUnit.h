/*
 * Moves the creature to the floor at the target's x and z, then has bystanders cleared out of the
 * picture around it.
 */
#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/units/creatures/ClearStage.h"
#include "game/story/units/creatures/PutOnFloor.h"

namespace nibbets {

// Puts a creature at another place at once.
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
    PutOnFloor(animal, Target(flow));
    // Comes after the move, because the search for free places measures distances from where the
    // creatures stand now.
    ClearStage(animal, Target(flow));
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<glm::vec3> Target;
};

}  // namespace nibbets
