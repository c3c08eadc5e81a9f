/*
 * Passes an object, a target opacity, a curve and a time to `StoryTimeManager`, which reports
 * progress and end through callbacks.
 */
#pragma once

#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Fades an object in or out.
class ChangeOpacityStoryTimeAction : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    Object = valueInput<Ref<SceneObject>>("Object");
    Seconds = valueInput<float>("Time", 1);
    // There is no input for a start value. The default of 1 makes the object fully visible, and 0
    // fades it out.
    TargetOpacity = valueInput<float>("Target Opacity", 1);
    OpacityCurve = valueInput<Curve>("Opacity Curve", Curve::smooth(0, 0, 1, 1));
  }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->AnimateOpacity(Object(flow), TargetOpacity(flow), OpacityCurve(flow), Seconds(flow), WhenComplete(),
                                               WhenProgressing());
  }
  ValueInput<Ref<SceneObject>> Object;
  ValueInput<float> Seconds, TargetOpacity;
  ValueInput<Curve> OpacityCurve;
};

}  // namespace nibbets
