#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/Prelude.h"

namespace nibbets {

// Animates the creature in the shop: it mostly plays its idle animation, and now and then the active one.
class ShopPetAnimator : public Component {
 public:
  float timerBaseDuration = 6;  // seconds between two active animations
  float timerVariance = 2;      // seconds by which that time may be longer or shorter
  Ref<SkeletonGraphic> skeletonAnimation;
  std::string idleAnimation, activeAnimation;

  void onFrame() override;
  static void describe(Type<ShopPetAnimator>& type);

 private:
  void Idle();

  float timer = 0;
  bool idling = true;
};

}  // namespace nibbets
