/*
 * Switches a skeleton between a looped idle animation and single runs of an active one. `onFrame`
 * counts down while idling, and the end of the active animation calls `Idle`, which draws the next
 * wait.
 */
#include "game/house/windows/ShopPetAnimator.h"

namespace nibbets {

void ShopPetAnimator::onFrame() {
  if (!idling) return;
  timer -= Time::delta();
  if (timer > 0) return;
  const auto state = skeletonAnimation->state();
  if (!state) return;
  idling = false;
  // Without an entry nothing would report the end, and the countdown would never resume.
  if (const auto entry = state->set(0, activeAnimation, false))
    entry->onComplete.add(this, &ShopPetAnimator::Idle);
  else
    Idle();
}

void ShopPetAnimator::Idle() {
  skeletonAnimation->state()->set(0, idleAnimation, true);
  // With the defaults of 6 and 2 this gives 4 to 8 seconds.
  timer = timerBaseDuration + Random::range(-timerVariance, timerVariance);
  idling = true;
}

void ShopPetAnimator::describe(Type<ShopPetAnimator>& type) {
  using S = ShopPetAnimator;
  type.field("timerBaseDuration", &S::timerBaseDuration).field("timerVariance", &S::timerVariance);
  type.field("skeletonAnimation", &S::skeletonAnimation).field("idleAnimation", &S::idleAnimation);
  type.field("activeAnimation", &S::activeAnimation);
}

}  // namespace nibbets
