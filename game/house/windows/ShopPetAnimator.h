#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/Prelude.h"

namespace nibbets {

// Keeps the creature in the shop company: it mostly stands idle, and now and then does something.
class ShopPetAnimator : public Component {
 public:
  float timerBaseDuration = 6;  // seconds between two times
  float timerVariance = 2;      // more or less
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
