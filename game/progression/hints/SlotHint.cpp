/*
 * Attaches a hint to a thing, places it and switches its animation on. Both forms of `ShowHint` go
 * through `PutOn`, which replaces the promise of the earlier use, so without a new one
 * `KeepPromise` returns false. The position is set after the parent, because a local offset counts
 * from that parent.
 */
#include "game/progression/hints/SlotHint.h"

namespace nibbets {

void SlotHint::ShowHint(Ref<Transform> targetTransform, const Slot& targetSlot, Ref<SkeletonRenderer> skeletonAnimation, Promise given) {
  PutOn(targetTransform, std::move(given));
  if (!targetSlot.bone.empty() && skeletonAnimation)
    transform->setPosition(skeletonAnimation->bonePosition(targetSlot.bone) + targetSlot.positionOffset);
  else
    transform->setLocalPosition(targetSlot.positionOffset);
  SetActive(true);
}

void SlotHint::ShowHint(Ref<Transform> targetTransform, Promise given) {
  PutOn(targetTransform, std::move(given));
  transform->setLocalPosition(glm::vec3(0));
  SetActive(true);
}

// `setParent` keeps the rotation in the world, which may still be that of a thing that turned with the hint.
void SlotHint::PutOn(Ref<Transform> targetTransform, Promise given) {
  item = targetTransform;
  promise = std::move(given);
  transform->setParent(item);
  transform->setLocalRotation({1, 0, 0, 0});
}

float SlotHint::DistanceTo(glm::vec2 point) const {
  const auto seen = arrow ? arrow->bounds() : Bounds();
  const bool isOnArrow = glm::all(glm::lessThan(glm::vec2(seen.lower), point)) && glm::all(glm::lessThan(point, glm::vec2(seen.upper)));
  // A place at (0, 0) is 5 away from a point at (3, 4), but 0 if the arrow covers that point.
  return isOnArrow ? 0 : glm::distance(glm::vec2(transform->position()), point);
}

void SlotHint::SetActive(bool shown) {
  active = shown;
  if (animator) animator->setBool("hintActive", shown);
}

}  // namespace nibbets
