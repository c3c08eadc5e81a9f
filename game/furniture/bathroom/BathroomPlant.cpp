/*
 * Answers a tap with a sound and the animator's `Click` flag, which `AnimationEndEvent` clears
 * again.
 */
#include "game/furniture/bathroom/BathroomPlant.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

void BathroomPlant::describe(Type<BathroomPlant>& type) {
  type.base<Tappable>().field("animator", &BathroomPlant::animator).field("clickSFX", &BathroomPlant::clickSFX);
  type.method("AnimationEndEvent", &BathroomPlant::AnimationEndEvent);
}

void BathroomPlant::AnimationEndEvent() {
  if (animator) animator->setBool("Click", false);
}

void BathroomPlant::OnTap() {
  // Without an animator the plant stays still, but the sound plays all the same.
  if (animator) animator->setBool("Click", true);
  SoundManager::Play(Ref<Transform>(transform), &clickSFX);
}

}  // namespace nibbets
