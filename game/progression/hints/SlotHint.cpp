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

void SlotHint::SetActive(bool shown) {
  active = shown;
  if (animator) animator->setBool("hintActive", shown);
}

}  // namespace nibbets
