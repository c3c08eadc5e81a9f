/*
 * Collects three targets, each with its own curve, and starts them as one animation in
 * `StoryTimeManager`. They share one time and one pair of callbacks, so the story continues once
 * for all three.
 */
#pragma once

#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Moves, turns and scales an object at the same time, from its present values.
class TransformAnimationStoryTimeAction : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    const auto smooth = Curve::smooth(0, 0, 1, 1);
    Object = valueInput<Ref<Transform>>("Object");
    Seconds = valueInput<float>("Time", 1);
    TargetPosition = valueInput<glm::vec3>("Target Position", glm::vec3(0));
    PositionCurve = valueInput<Curve>("Position Curve", smooth);
    TargetRotation = valueInput<glm::vec3>("Target Rotation", glm::vec3(0));
    RotationCurve = valueInput<Curve>("Rotation Curve", smooth);
    // An untouched target is still passed on: with this default the object shrinks to nothing, so
    // a graph that wants to keep the size has to enter it.
    TargetScale = valueInput<glm::vec3>("Target Scale", glm::vec3(0));
    ScaleCurve = valueInput<Curve>("Scale Curve", smooth);
  }

 private:
  void Begin(Flow& flow) override {
    // The targets share one type and so do the curves, so the compiler would not notice if two of
    // them were swapped.
    StoryTimeManager::Instance->AnimateTransform(Object(flow), TargetPosition(flow), TargetRotation(flow), TargetScale(flow), PositionCurve(flow),
                                                 RotationCurve(flow), ScaleCurve(flow), Seconds(flow), WhenComplete(), WhenProgressing());
  }
  ValueInput<Ref<Transform>> Object;
  ValueInput<float> Seconds;
  ValueInput<glm::vec3> TargetPosition, TargetRotation, TargetScale;
  ValueInput<Curve> PositionCurve, RotationCurve, ScaleCurve;
};

}  // namespace nibbets
