/*
 * Rolls the stroller for a random number of rounds, counted down in an animator parameter. Roll
 * writes the count and plays the sound, and OnAnimationLoopComplete lowers it after a roll and
 * either rolls again or ends the swinging.
 */
#include "game/furniture/toys/Stroller.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

void Stroller::describe(Type<Stroller>& type) {
  type.base<Cradle>().field("parentingTransform", &Stroller::parentingTransform).field("rollSound", &Stroller::rollSound);
  type.method("PlaySwingAnimation", &Stroller::PlaySwingAnimation).method("OnAnimationLoopComplete", &Stroller::OnAnimationLoopComplete);
}

bool Stroller::InvitesCarried() const { return HouseCreatures::Instance->isKidBeingDragged && Cradle::InvitesCarried(); }

void Stroller::Roll(int times) {
  animator->setInt(ANIMATION_LOOP_PARAM, times);
  SoundManager::Play(transform, &rollSound);
}

void Stroller::StartMoving() {
  constexpr int kFewest = 2, kMost = 4;
  Roll(Random::range(kFewest, kMost + 1));
  PlaySwingAnimation();
}

// The roll that is going on still plays to its end, which brings the stroller back to its place.
void Stroller::StopMoving() { animator->setInt(ANIMATION_LOOP_PARAM, 0); }

void Stroller::PlaySwingAnimation() {
  if (const auto adult = Swinger()) adult->PlayAnimation("interactions/bodyRightItemExchange01", false, TrackBody);
}

// Started with 3, the calls find 3, 2 and 1: they roll on with 2, then 1, and the last one stops.
// After StopMoving the count is 0 and `left` becomes -1, hence the test for zero or less.
void Stroller::OnAnimationLoopComplete() {
  const int left = animator->getInt(ANIMATION_LOOP_PARAM) - 1;
  if (left <= 0) return StopSwinging(true);
  Roll(left);
  PlaySwingAnimation();
}

void Stroller::OnTap() {
  if (!Swinger()) Roll(1);
}

}  // namespace nibbets
