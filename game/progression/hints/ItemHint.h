#pragma once

#include "engine/motion/Animator.h"
#include "game/progression/hints/PressableHint.h"

namespace nibbets {

class HatchableBox;

// Rings around the lock of a box that the player may open. The box itself is what is tapped.
class ItemHint : public PressableHint {
 public:
  Ref<Animator> hintAnimator;
  Ref<HatchableBox> hatchableBox;

  using PressableHint::Init;
  void Init(Interaction interaction, Ref<HatchableBox> box);
  void DestroyHint() { DestroyThisHint(); }

  // No light shines while a story is told.
  void Show() override;
  void Hide() override;
  glm::vec3 GetPosition() override { return transform->position(); }

  void onDestroyed() override;
  static void describe(Type<ItemHint>& type) { type.base<PressableHint>().field("hintAnimator", &ItemHint::hintAnimator); }

 private:
  void Shine(bool shines);
  void OnBoxStateChange(bool active);
  void OnBoxVisible(bool visible);
};

}  // namespace nibbets
