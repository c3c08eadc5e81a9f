#include "game/minigames/racing/BoosterRewardUI.h"

#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/PetsRacingUI.h"

namespace nibbets::PetsRacing {

void BoosterRewardUI::PauseGame(bool pause) { GameManager::Instance->PauseGame(pause); }

void BoosterRewardUI::GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) {
  const auto& slice = GameManager::Instance->boosterController->wheelPartData.at(part);
  auto& screen = *GameManager::Instance->racingUI;
  screen.VisualItemMove(
      slice.sprite, from, screen.GetBoosterUIElementPos(slice.booster),
      [booster = slice.booster, onCounted = std::move(onCounted)] {
        GameManager::Instance->ChangeBoosterAmount(booster, 1);
        GameManager::Instance->boosterController->SpendSet();
        onCounted();
      },
      -1);
}

}  // namespace nibbets::PetsRacing
