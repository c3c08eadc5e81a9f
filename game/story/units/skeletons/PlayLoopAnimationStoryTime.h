/*
 * Finds out who can play the movement, starts it there, and leaves it to a callback to continue
 * the story. An `Animal` plays it itself; for another skeleton `StoryTimeManager` does it with a
 * controller from `SkeletonOf`.
 */
#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/skeletons/SkeletonOf.h"

namespace nibbets {

// A creature, or anything else with a skeleton, plays a movement several times.
class PlayLoopAnimationStoryTime : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    SkeletonObject = valueInput<Ref<SceneObject>>("Skeleton Object");
    Animation = valueInput<std::string>("Animation", "");
    Track = valueInput<AnimationTrack>("Track", TrackBody);
    LoopAmount = valueInput<int>("Loop Amount", 1);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto object = SkeletonObject(flow);
    // Asked first, because `SkeletonOf` is meant for objects that are no creatures and makes a new
    // controller at each call.
    if (const auto animal = object->get<Animal>()) {
      animal->PlayLoopAnimation(Animation(flow), LoopAmount(flow), Track(flow), WhenComplete());
    } else if (const auto skeleton = SkeletonOf(object)) {
      StoryTimeManager::Instance->PlayLoopAnimationOnAnimationController(skeleton, Animation(flow), Track(flow), LoopAmount(flow), WhenComplete());
    }
    // Returning `OnComplete` here would let the story go on while the movement has just begun.
    return nullptr;
  }
  ValueInput<Ref<SceneObject>> SkeletonObject;
  ValueInput<std::string> Animation;
  ValueInput<AnimationTrack> Track;
  ValueInput<int> LoopAmount;
};

}  // namespace nibbets
