/*
 * Flips a leaf between rolled out and rolled up with a timer that restarts itself, and drops the
 * creature if it stands on the leaf at the flip or lands while the leaf is up.
 */
#include "game/minigames/jumper/OnOffPlatform.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets::JumperV3 {

void OnOffPlatform::SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) {
  info = std::move(platformInfo);
  isOn = true;
  spriteRenderer->sprite = sprites[0];
  // A leaf from the pool may still have a timer from its last use.
  timer.stop();
  timer = after(interval, [this] { Roll(); });
}

// The timer also runs while the game is paused, but the leaf then stays as it is.
void OnOffPlatform::Roll() {
  // Restarted before the pause check, or a single pause would end the flipping for good.
  timer = after(interval, [this] { Roll(); });
  if (!IsRunning()) return;
  isOn = !isOn;
  spriteRenderer->sprite = sprites[isOn ? 0 : 1];
  SoundManager::Play(transform, isOn ? &rollOutSound : &rollUpSound);
  if (!isOn && IsPlayerHere()) DropPlayer();
}

void OnOffPlatform::OnJumpOnPlatform() {
  BasePlatform::OnJumpOnPlatform();
  if (!isOn) DropPlayer();
}

void OnOffPlatform::describe(Type<OnOffPlatform>& type) {
  using Self = OnOffPlatform;
  type.base<BasePlatform>().field("sprites", &Self::sprites).field("spriteRenderer", &Self::spriteRenderer).field("interval", &Self::interval);
  type.field("rollUpSound", &Self::rollUpSound).field("rollOutSound", &Self::rollOutSound);
}

}  // namespace nibbets::JumperV3
