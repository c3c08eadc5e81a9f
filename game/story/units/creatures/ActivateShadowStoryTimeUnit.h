#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Shows or hides a creature's shadow, for example while the creature is not on the floor.
class ActivateShadowStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Activate = valueInput<bool>("Activate Shadow", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->ActivateShadow(Activate(flow));
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<bool> Activate;
};

}  // namespace nibbets
