/*
 * Puts coins on the free rafts when used, then counts down the time during which the booster is
 * active. The other limit, the number of hops, is counted down through Expire.
 */
#include "game/minigames/racing/RacingCoinGeneratorBooster.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

namespace nibbets::PetsRacing {

void RacingCoinGeneratorBooster::onStarted() { GameManager::Instance->boosterController->RegisterBooster(Boosters::CoinGenerator, this); }

bool RacingCoinGeneratorBooster::Use() {
  activeTimer = BOOSTER_TIME_LIMIT;
  jumpsRemaining = BOOSTER_JUMP_LIMIT;
  SoundManager::Play(&activationSFX);
  auto& course = *LevelGenerator::Instance;
  // A raft holds one item, so those that already have one are passed over.
  for (auto& platform : course.GetAllSpawnedPlatforms())
    if (!platform->itemOnPlatform) course.SpawnCoinOnPlatform(platform);
  return true;
}

void RacingCoinGeneratorBooster::onFrame() {
  if (!GameManager::Instance->gamePaused) activeTimer = std::max(0.f, activeTimer - Time::delta());
}

}  // namespace nibbets::PetsRacing
