#include "game/progression/hints/SlotHint.h"

namespace nibbets {

void SlotHint::ShowHint(Ref<Transform> targetTransform, const Slot& targetSlot, Ref<SkeletonRenderer> skeletonAnimation) {
  PutOn(targetTransform);
  if (!targetSlot.bone.empty() && skeletonAnimation)
    transform->setPosition(skeletonAnimation->bonePosition(targetSlot.bone) + targetSlot.positionOffset);
  else
    transform->setLocalPosition(targetSlot.positionOffset);
  SetActive(true);
}

void SlotHint::ShowHint(Ref<Transform> targetTransform) {
  PutOn(targetTransform);
  transform->setLocalPosition(glm::vec3(0));
  SetActive(true);
}

void SlotHint::PutOn(Ref<Transform> targetTransform) {
  item = targetTransform;
  transform->setParent(item);
}

void SlotHint::SetActive(bool shown) {
  active = shown;
  if (animator) animator->setBool("hintActive", shown);
}

}  // namespace nibbets
