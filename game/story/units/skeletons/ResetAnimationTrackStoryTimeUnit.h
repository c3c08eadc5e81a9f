/*
 * Looks up the skeleton of an object, resets one track on it and goes on at once.
 */
#pragma once

#include "game/creatures/bodies/AnimationTrack.h"
#include "game/story/BaseUnit.h"
#include "game/story/units/skeletons/SkeletonOf.h"

namespace nibbets {

// Ends what plays on a track of a skeleton.
class ResetAnimationTrackStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Track = valueInput<AnimationTrack>("Animation Track", TrackBody);
    SkeletonObject = valueInput<Ref<SceneObject>>("Skeleton Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    // `SkeletonOf` gives null for a missing object or one without a skeleton; then nothing is
    // reset, and the story still goes on.
    if (const auto skeleton = SkeletonOf(SkeletonObject(flow))) skeleton->ResetTrack(Track(flow));
    return OnComplete;
  }
  ValueInput<AnimationTrack> Track;
  ValueInput<Ref<SceneObject>> SkeletonObject;
};

}  // namespace nibbets
