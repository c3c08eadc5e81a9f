#pragma once

#include "engine/skeleton/BoneFollower.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Takes something off its bone. It stays where it is then.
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
