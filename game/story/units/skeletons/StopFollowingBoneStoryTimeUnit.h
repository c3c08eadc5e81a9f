#pragma once

#include "engine/skeleton/BoneFollower.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Takes an object off its bone, and leaves it at its present place.
class StopFollowingBoneStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Follower = valueInput<Ref<SceneObject>>("Follower Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto follower = Follower(flow);
    const Ref<Transform> place = follower ? Ref<Transform>(follower->transform->parent()) : Ref<Transform>();
    if (place && place->object->get<BoneFollower>()) StoryTimeManager::Instance->RemoveFollower(follower);
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> Follower;
};

}  // namespace nibbets
