/*
 * Lets one collider push balls, either by following a bone of a creature or by hanging from a
 * given node as its child. `StartFollow` and `AttachTo` switch the collider on, `StopFollow` and
 * `Detach` switch it off. Only `Detach` returns it to the parent and place noted in `onCreated`.
 */
#include "game/furniture/toys/BallPitAnimalCollider.h"

namespace nibbets {

void BallPitAnimalCollider::describe(Type<BallPitAnimalCollider>& type) {
  type.field("collider", &BallPitAnimalCollider::collider);
  type.method("AttachTo", &BallPitAnimalCollider::AttachTo).method("Detach", &BallPitAnimalCollider::Detach);
}

void BallPitAnimalCollider::onCreated() {
  if (!collider) collider = object->get<Collider3D>();
  boneFollower = object->get<BoneFollower>();
  originalParent = transform->parent();
  originalPlace = transform->localPosition();
  StopFollow();
}

// Follows the creature up, down and sideways, but keeps its own depth, so that it stays among the balls.
void BallPitAnimalCollider::StartFollow(Ref<SkeletonRenderer> animal) {
  boneFollower->skeleton = animal;
  boneFollower->bone = "bodyCenter";
  boneFollower->followsRotation = boneFollower->followsZ = boneFollower->followsScale = false;
  boneFollower->setEnabled(true);
  collider->setEnabled(true);
}

void BallPitAnimalCollider::StopFollow() {
  collider->setEnabled(false);
  boneFollower->setEnabled(false);
  boneFollower->skeleton = {};
}

// Without a node nothing changes, and a creature already followed stays followed. Otherwise
// following ends first, so that bone and node don't both move the collider.
void BallPitAnimalCollider::AttachTo(Ref<Transform> node) {
  if (!node) return;
  StopFollow();
  transform->setParent(node);
  transform->setLocalPosition({});
  collider->setEnabled(true);
}

void BallPitAnimalCollider::Detach() {
  collider->setEnabled(false);
  transform->setParent(originalParent);
  transform->setLocalPosition(originalPlace);
}

}  // namespace nibbets
