/*
 * Lets the player's creature take a token from a raft: the picture flies to the bar of tokens, and
 * the callback of the flight counts it.
 */
#include "game/minigames/racing/BoosterTokenItem.h"

#include "engine/draw/Camera.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/PetsRacingUI.h"

namespace nibbets::PetsRacing {
namespace {

constexpr int kBelowTheBar = 2;  // sibling index that draws a flying token behind the bar of tokens
constexpr float kSecondsToGo = 0.2f;

}  // namespace

void BoosterTokenItem::OnTouched(Nibbet& nibbet) {
  if (collected || !dynamic_cast<PlayerNibbet*>(&nibbet)) return;
  // The object lives on for `kSecondsToGo`, so without this flag a second touch would count the
  // token twice.
  collected = true;
  SoundManager::Play(&pickUpSound);
  const auto& game = *GameManager::Instance;
  const glm::vec2 from = Camera::main()->worldToScreen(transform->position());
  game.racingUI->VisualItemMove(
      renderer->sprite, from, game.boosterController->GetBoosterProgressBar(),
      [] { GameManager::Instance->boosterController->CollectBoosterToken(); }, kBelowTheBar);
  destroy(object, kSecondsToGo);
}

}  // namespace nibbets::PetsRacing
