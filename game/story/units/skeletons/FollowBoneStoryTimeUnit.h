#pragma once

#include "engine/skeleton/BoneFollower.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Hangs an object on a bone, so that it moves with the bone: a bucket in a paw, a leaf on a head.
class FollowBoneStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Skeleton = valueInput<Ref<Skeletal>>("Skeleton To Follow");
    Follower = valueInput<Ref<SceneObject>>("Follower Object");
    BoneName = valueInput<std::string>("Bone Name", "");
    Offset = valueInput<glm::vec3>("Offset", glm::vec3(0));
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto follower = Follower(flow);
    const auto place = SceneObject::create("BoneFollowerParent_" + follower->name, follower->transform->parent());
    const auto bone = place->add<BoneFollower>();
    bone->skeleton = Skeleton(flow);
    bone->bone = BoneName(flow);
    follower->transform->setParent(place->transform);
    follower->transform->setLocalPosition(Offset(flow));
    return OnComplete;
  }
  ValueInput<Ref<Skeletal>> Skeleton;
  ValueInput<Ref<SceneObject>> Follower;
  ValueInput<std::string> BoneName;
  ValueInput<glm::vec3> Offset;
};

}  // namespace nibbets
