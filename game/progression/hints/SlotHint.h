#pragma once

#include "engine/motion/Animator.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/house/places/Slot.h"

namespace nibbets {

// Shows a free place on a thing of the house while the player carries a creature. The house keeps a pool of these hints.
class SlotHint : public Component {
 public:
  Ref<Transform> item;  // the thing it is shown on
  Ref<Animator> animator;
  bool active = false;

  void ShowHint(Ref<Transform> targetTransform, const Slot& targetSlot, Ref<SkeletonRenderer> skeletonAnimation);
  void ShowHint(Ref<Transform> targetTransform);  // at the position of the thing itself
  void HideHint() { SetActive(false); }
  bool IsHintActive() const { return active; }

  static void describe(Type<SlotHint>& type) { type.field("animator", &SlotHint::animator); }

 private:
  void PutOn(Ref<Transform> targetTransform);
  void SetActive(bool shown);
};

}  // namespace nibbets
