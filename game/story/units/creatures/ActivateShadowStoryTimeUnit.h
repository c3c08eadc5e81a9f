#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Whoever is not on the floor has no shadow there.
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
