#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A creature stops looking at what the story has made it look at.
class StopLookStoryTimeAction : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->StopFollowWithEyes();
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
};

}  // namespace nibbets
