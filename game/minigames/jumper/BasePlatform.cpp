/*
 * Passes the landings, departures and visibility of a leaf on to its tile, and plays the matching
 * sounds and animations. Landing and leaving need a tile, while the visibility calls also accept a
 * leaf without one.
 */
#include "game/minigames/jumper/BasePlatform.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {
namespace {

const char* TriggerOf(PlatformAction action) {
  // Indexed by the value of `PlatformAction`, so both must keep the same order; a new action needs
  // its trigger at the same place.
  static constexpr const char* const kTriggers[] = {"JumpOn", "JumpOff", "ChangeState", "Regenerate", "Break"};
  return kTriggers[static_cast<int>(action)];
}

PlayerController& Player() { return *GameManager::Instance->player; }

}  // namespace

void BasePlatform::OnJumpOnPlatform() {
  SoundManager::PlayRandom(jumpOnSounds);
  TriggerAnimation(PlatformAction::JumpOn);
  animator->setBool(PLAYER_ON_PLATFORM, true);
  tile->OnJumpOnPlatform(true);
}

void BasePlatform::OnJumpOffPlatform() {
  SoundManager::PlayRandom(jumpOffSounds);
  TriggerAnimation(PlatformAction::JumpOff);
  animator->setBool(PLAYER_ON_PLATFORM, false);
  tile->OnJumpOffPlatform(true);
}

void BasePlatform::TriggerAnimation(PlatformAction action) { animator->setTrigger(TriggerOf(action)); }
void BasePlatform::ResetAnimationTrigger(PlatformAction action) { animator->resetTrigger(TriggerOf(action)); }

void BasePlatform::OnPlatformVisible() {
  if (tile) tile->OnTileInView();
}
void BasePlatform::OnPlatformInvisible() {
  if (tile) tile->OnTileOutOfView();
}

bool BasePlatform::IsRunning() { return GameManager::Instance && GameManager::Instance->isGameRunning; }
// Without the test of `tile`, a leaf in its pool would match a player who has no tile either.
bool BasePlatform::IsPlayerHere() const { return tile && Player().currentTile == tile; }

void BasePlatform::DropPlayer() {
  animator->setBool(PLAYER_ON_PLATFORM, false);
  Player().FallDown(tile, true);
}

}  // namespace nibbets::JumperV3
