/*
 * Takes its inputs from `FromToUnit` and lets `StoryTimeManager` do the movement.
 */
#pragma once

#include "game/story/units/tweens/FromToUnit.h"

namespace nibbets {

// Moves something from one place to another.
class ChangePositionStoryTimeUnit : public FromToUnit {
 public:
  // No call of the base `define()` is needed, since `defineWay` makes it.
  void define() override { defineWay("Position"); }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->ChangePosition(Object(flow), Start(flow), Target(flow), CurveInput(flow), Seconds(flow), WhenComplete(),
                                               WhenProgressing());
  }
};

}  // namespace nibbets
