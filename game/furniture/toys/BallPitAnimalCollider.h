#pragma once

#include "engine/physics/Collider3D.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// The body of whoever is in the ball pit, as the balls feel it: it pushes them away without being seen.
class BallPitAnimalCollider : public Component {
 public:
  Ref<Collider3D> collider;  // the one beside it

  void StartFollow(Ref<SkeletonRenderer> animal);
  void StopFollow();

  void onCreated() override;
  static void describe(Type<BallPitAnimalCollider>& type);

 private:
  Ref<BoneFollower> boneFollower;
};

}  // namespace nibbets
