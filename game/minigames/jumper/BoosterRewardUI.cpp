#include "game/minigames/jumper/BoosterRewardUI.h"

#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"

namespace nibbets::JumperV3 {

void BoosterRewardUI::onCreated() {
  PrizeWheelUI::onCreated();
  itemPickedSound.minDelay = GameManager::MIN_PICKUP_SOUND_INTERVAL;
}

void BoosterRewardUI::PauseGame(bool pause) {
  GameManager::Instance->PauseGame(pause);
  if (!pause) JumperUI::Instance->OpenNextWindow();
}

// The tokens are spent only when the prize is counted, so that a player who closes the game before keeps them.
void BoosterRewardUI::GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) {
  const auto booster = GameManager::Instance->wheelPartsData.at(part).booster;
  auto& screen = *JumperUI::Instance;
  screen.VisualItemMove(
      GameManager::Instance->GetBoosterSprite(booster), from, screen.GetBoosterUIElementPos(booster),
      [booster, onCounted = std::move(onCounted)] {
        GameManager::Instance->ChangeBoosterAmount(booster, 1);
        JumperUI::Instance->SpendBoosterTokens();
        onCounted();
      },
      -1);
}

}  // namespace nibbets::JumperV3
