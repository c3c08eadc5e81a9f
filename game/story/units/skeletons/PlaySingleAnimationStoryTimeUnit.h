/*
 * Starts a movement on an `Animal` directly, or on another skeleton through `StoryTimeManager`,
 * and passes along two callbacks, one for the end and one for the progress. The flow therefore
 * continues from the player and not from `Begin`.
 */
#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/skeletons/SkeletonOf.h"

namespace nibbets {

// A creature, or anything else with a skeleton, plays a movement once.
class PlaySingleAnimationStoryTimeUnit : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    SkeletonObject = valueInput<Ref<SceneObject>>("Skeleton Object");
    Animation = valueInput<std::string>("Animation", "");
    Track = valueInput<AnimationTrack>("Track", TrackBody);
  }

 private:
  void Begin(Flow& flow) override {
    const auto object = SkeletonObject(flow);
    // The `return` keeps a creature from also reaching the skeleton branch below, which would
    // start the movement a second time.
    if (const auto animal = object->get<Animal>())
      return animal->PlayAnimation(Animation(flow), false, Track(flow), WhenComplete(), WhenProgressing());
    if (const auto skeleton = SkeletonOf(object))
      StoryTimeManager::Instance->PlayAnimationOnAnimationController(skeleton, Animation(flow), Track(flow), WhenComplete(), WhenProgressing());
  }
  ValueInput<Ref<SceneObject>> SkeletonObject;
  ValueInput<std::string> Animation;
  ValueInput<AnimationTrack> Track;
};

}  // namespace nibbets
