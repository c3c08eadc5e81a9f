#pragma once

#include "engine/physics/Collider3D.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// An invisible collider that moves with the creature in the ball pit and pushes the balls away.
class BallPitAnimalCollider : public Component {
 public:
  Ref<Collider3D> collider;  // if content names none, the one on the same object

  void StartFollow(Ref<SkeletonRenderer> animal);
  void StopFollow();

  // For scenes in which something else than a creature pushes the balls.
  void AttachTo(Ref<Transform> node);
  void Detach();

  void onCreated() override;
  static void describe(Type<BallPitAnimalCollider>& type);

 private:
  Ref<BoneFollower> boneFollower;
  Ref<Transform> originalParent;
  glm::vec3 originalPlace{0};
};

}  // namespace nibbets
