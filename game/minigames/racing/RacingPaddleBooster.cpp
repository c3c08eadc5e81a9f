/*
 * Runs the paddle booster: Use checks the player, starts the timer and the speed-up, and onFrame
 * ends it through Expire. `isActive` links them, since clearing it also stops a speed-up that is
 * still running.
 */
#include "game/minigames/racing/RacingPaddleBooster.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

namespace nibbets::PetsRacing {

void RacingPaddleBooster::onStarted() { GameManager::Instance->boosterController->RegisterBooster(Boosters::Paddle, this); }

bool RacingPaddleBooster::Use() {
  const auto player = GameManager::Instance->GetPlayerNibbet();
  if (player->IsJumping() || player->IsOut() || !player->currentPlatform) return false;
  // Must be set before SpeedUp starts, whose loop ends as soon as the flag is false.
  isActive = true;
  activeTimer = BOOSTER_TIME_LIMIT;
  SoundManager::Play(&activationSFX);
  player->currentPlatform->FindPlacesAnew();
  start(SpeedUp(player->currentPlatform));
  return true;
}

// The raft keeps the speed that it has reached, even after the creature has hopped to another raft.
Routine RacingPaddleBooster::SpeedUp(Ref<Platform> platform) {
  const float before = platform->GetPlatformSpeed();
  // The gain is at least 1, and the raft ends above the level's `platformSpeed.y`: from 4 with a y
  // of 6 it aims for 7, from 8 for 9.
  const float after = std::max(before + 1, LevelGenerator::Instance->GetCurrentLevelData()->platformSpeed.y + 1);
  // The raft may be destroyed between two frames, so it is checked before each step.
  for (float t = 0; t < INITIAL_SPEEDUP_TIME && platform && isActive; t += Time::delta()) {
    if (!paddling) paddling = SoundManager::PlayRandom(paddlingSFX);
    platform->SetSpeed(glm::mix(before, after, t / INITIAL_SPEEDUP_TIME), false);
    co_await nextFrame();
  }
}

void RacingPaddleBooster::onFrame() {
  if (!isActive || GameManager::Instance->gamePaused) return;
  activeTimer -= Time::delta();
  if (activeTimer < 0) Expire();
}

void RacingPaddleBooster::Expire() {
  // Cleared before FindPlacesAnew, so that a creature that asks IsPaddling while looking for its
  // place already gets false.
  isActive = false;
  SoundManager::Play(&endSFX);
  if (const auto platform = GameManager::Instance->GetPlayerNibbet()->currentPlatform) platform->FindPlacesAnew();
}

void RacingPaddleBooster::describe(Type<RacingPaddleBooster>& type) {
  type.field("activationSFX", &RacingPaddleBooster::activationSFX).field("endSFX", &RacingPaddleBooster::endSFX);
  type.field("paddlingSFX", &RacingPaddleBooster::paddlingSFX);
}

}  // namespace nibbets::PetsRacing
