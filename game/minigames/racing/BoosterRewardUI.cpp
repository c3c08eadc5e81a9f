/*
 * Pays out the slice on which the prize wheel stops. Its picture flies to the button of the
 * booster, and the callback of that flight adds the booster.
 */
#include "game/minigames/racing/BoosterRewardUI.h"

#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/PetsRacingUI.h"

namespace nibbets::PetsRacing {

// When the wheel closes, the next set of tokens may be complete already.
void BoosterRewardUI::PauseGame(bool pause) {
  auto& game = *GameManager::Instance;
  game.PauseGame(pause);
  if (!pause && game.boosterController->IsSetComplete()) game.racingUI->OpenBoosterRewardUI();
}

void BoosterRewardUI::GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) {
  const auto& slice = GameManager::Instance->boosterController->wheelPartData.at(part);
  auto& screen = *GameManager::Instance->racingUI;
  screen.VisualItemMove(
      slice.sprite, from, screen.GetBoosterUIElementPos(slice.booster),
      [booster = slice.booster, onCounted = std::move(onCounted)] {
        // The booster and the set of tokens change together here. If the player leaves earlier,
        // the set stays complete, and the wheel opens again at the next start.
        GameManager::Instance->ChangeBoosterAmount(booster, 1);
        GameManager::Instance->boosterController->SpendSet();
        onCounted();
      },
      -1);
}

}  // namespace nibbets::PetsRacing
