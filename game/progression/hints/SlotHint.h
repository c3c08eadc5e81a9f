#pragma once

#include "engine/motion/Animator.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/house/places/Slot.h"

namespace nibbets {

class GrownAnimal;

// Shows a free place on a thing of the house while the player carries a creature, and gives the place to a creature that the
// player lets go on the hint. The house keeps a pool of these hints.
class SlotHint : public Component {
 public:
  using Promise = std::function<bool(GrownAnimal&)>;  // false if the creature cannot have the place

  Ref<Transform> item;  // the thing it is shown on
  Ref<Animator> animator;
  Ref<Renderer> arrow;
  bool active = false;

  void ShowHint(Ref<Transform> targetTransform, const Slot& targetSlot, Ref<SkeletonRenderer> skeletonAnimation, Promise given = {});
  void ShowHint(Ref<Transform> targetTransform, Promise given = {});  // at the position of the thing itself
  void HideHint() { SetActive(false); }
  bool IsHintActive() const { return active; }
  // From the point to the place, or 0 if the point lies on the arrow, which hops above the place.
  float DistanceTo(glm::vec2 point) const;
  bool KeepPromise(GrownAnimal& animal) const { return promise && promise(animal); }

  static void describe(Type<SlotHint>& type) { type.field("animator", &SlotHint::animator).field("arrow", &SlotHint::arrow); }

 private:
  void PutOn(Ref<Transform> targetTransform, Promise given);
  void SetActive(bool shown);

  Promise promise;
};

}  // namespace nibbets
