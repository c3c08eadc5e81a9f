#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"

namespace nibbets {

// A pot plant that wiggles when it is tapped.
class BathroomPlant : public Component, public Tappable {
 public:
  Ref<Animator> animator;
  SoundItem clickSFX;

  void AnimationEndEvent();  // called at the end of the wiggle
  Transform* GetTransform() override { return transform; }
  static void describe(Type<BathroomPlant>& type);

 protected:
  void OnTap() override;
};

}  // namespace nibbets
