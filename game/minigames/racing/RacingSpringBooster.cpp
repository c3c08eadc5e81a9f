/*
 * Puts a spring on the raft of the player's creature.
 */
#include "game/minigames/racing/RacingSpringBooster.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/RacingSpring.h"

namespace nibbets::PetsRacing {

void RacingSpringBooster::onStarted() { GameManager::Instance->boosterController->RegisterBooster(Boosters::Spring, this); }

// There is no timer: the booster counts as active while the player's current raft has a spring,
// whichever way it got there.
bool RacingSpringBooster::IsBoosterActive() {
  const auto platform = GameManager::Instance->GetPlayerNibbet()->currentPlatform;
  return platform && platform->HasSpring();
}

bool RacingSpringBooster::Use() {
  const auto player = GameManager::Instance->GetPlayerNibbet();
  // The last check keeps a raft from getting a second spring.
  if (!player->currentPlatform || player->IsOut() || IsBoosterActive()) return false;
  instantiate(prefab)->get<RacingSpring>()->SetPlatform(player->currentPlatform);
  SoundManager::Play(&activationSFX);
  return true;
}

}  // namespace nibbets::PetsRacing
