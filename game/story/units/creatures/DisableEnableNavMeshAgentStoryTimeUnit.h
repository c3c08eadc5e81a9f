#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Lets a creature leave the floor, or ties it to the floor again.
class DisableEnableNavMeshAgentStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<GrownAnimal>>("Animal");
    Enable = valueInput<bool>("Enable", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->EnableDisableNavmeshAgent(Enable(flow));
    return OnComplete;
  }
  ValueInput<Ref<GrownAnimal>> AnimalInput;
  ValueInput<bool> Enable;
};

}  // namespace nibbets
