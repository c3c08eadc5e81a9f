#pragma once

#include "game/story/units/tweens/FromToUnit.h"

namespace nibbets {

// Turns an object. Each angle changes from its start to its target value: from 0 to 720 makes two turns.
class ChangeRotationStoryTimeUnit : public FromToUnit {
 public:
  void define() override { defineWay("Rotation"); }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->ChangeRotation(Object(flow), Start(flow), Target(flow), CurveInput(flow), Seconds(flow), WhenComplete(),
                                               WhenProgressing());
  }
};

}  // namespace nibbets
