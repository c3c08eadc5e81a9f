#pragma once

#include "game/creatures/Baby.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A baby that was tired in the story sleeps on when it is over.
class MakeBabySleepAfterStoryTimeStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    BabyInput = valueInput<Ref<Baby>>("Baby");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto baby = BabyInput(flow);
    baby->AddOnStoryTimeEndCallback([baby] {
      if (baby) baby->StartSleeping();
    });
    return OnComplete;
  }
  ValueInput<Ref<Baby>> BabyInput;
};

}  // namespace nibbets
