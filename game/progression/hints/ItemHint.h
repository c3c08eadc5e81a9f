#pragma once

#include "engine/motion/Animator.h"
#include "game/progression/hints/PressableHint.h"

namespace nibbets {

class HatchableBox;

// Shining rings around the lock of a box that the player may open. Taps go to the box, not to the hint.
class ItemHint : public PressableHint {
 public:
  Ref<Animator> hintAnimator;
  Ref<HatchableBox> hatchableBox;

  using PressableHint::Init;
  void Init(Interaction interaction, Ref<HatchableBox> box);
  void DestroyHint() { DestroyThisHint(); }

  // The rings do not shine during a story.
  void Show() override;
  void Hide() override;
  glm::vec3 GetPosition() override { return transform->position(); }

  static void describe(Type<ItemHint>& type) { type.base<PressableHint>().field("hintAnimator", &ItemHint::hintAnimator); }

 private:
  void Shine(bool shines);
  void OnBoxStateChange(bool active);
  void OnBoxVisible(bool visible);
};

}  // namespace nibbets
