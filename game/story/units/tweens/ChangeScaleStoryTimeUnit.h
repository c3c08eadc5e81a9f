/*
 * Takes its inputs from `FromToUnit` and lets `StoryTimeManager` do the scaling.
 */
#pragma once

#include "game/story/units/tweens/FromToUnit.h"

namespace nibbets {

// Lets something grow or shrink.
class ChangeScaleStoryTimeUnit : public FromToUnit {
 public:
  // Start and target both default to 0, which is no size at all.
  void define() override { defineWay("Scale"); }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->ChangeScale(Object(flow), Start(flow), Target(flow), CurveInput(flow), Seconds(flow), WhenComplete(),
                                            WhenProgressing());
  }
};

}  // namespace nibbets
