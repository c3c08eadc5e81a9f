#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/story/BaseDoUntilUnit.h"
#include "game/story/units/skeletons/SkeletonOf.h"

namespace nibbets {

// A creature, or anything else with a skeleton, repeats a movement. The movement can still be seen after `Stop`, until another
// one plays on its track.
class PlayAnimationUntilStoryTimeAction : public BaseDoUntilUnit {
 public:
  void define() override {
    BaseDoUntilUnit::define();
    SkeletonObject = valueInput<Ref<SceneObject>>("Skeleton Object");
    Animation = valueInput<std::string>("Animation", "");
    Track = valueInput<AnimationTrack>("Track", TrackBody);
  }

 private:
  void Begin(Flow& flow) override {
    const auto object = SkeletonObject(flow);
    if (const auto animal = object->get<GrownAnimal>()) {
      controller = animal->PlayAnimationUntil(Animation(flow), Track(flow));
      return;
    }
    controller = SkeletonOf(object);
    if (controller) controller->SetAnimation(Animation(flow), Track(flow), true);
  }
  ValueInput<Ref<SceneObject>> SkeletonObject;
  ValueInput<std::string> Animation;
  ValueInput<AnimationTrack> Track;
  std::shared_ptr<ISpineAnimationsController> controller;  // has to live as long as the movement
};

}  // namespace nibbets
