/*
 * Holds the reward for the win window and passes the player's choice on to `GameManager`: end the
 * level or leave the minigame.
 */
#include "game/minigames/constructor/ConstructorWinUI.h"

#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {

void ConstructorWinUI::SetReward(std::shared_ptr<Sprite> picture, int amount) {
  finalRewardImage->setSprite(std::move(picture));
  // `CollectedAmount` returns this, so it stays 0 until `SetReward` has run.
  rewardAmount = amount;
}

void ConstructorWinUI::OnPressNextLevel() { GameManager::Instance->EndLevel(true); }
bool ConstructorWinUI::GoHome() { return GameManager::Instance->ExitMiniGame(); }

void ConstructorWinUI::describe(Type<ConstructorWinUI>& type) {
  type.base<MinigameWinUI>()
      .field("finalRewardImage", &ConstructorWinUI::finalRewardImage)
      .method("OnPressNextLevel", &ConstructorWinUI::OnPressNextLevel);
}

}  // namespace nibbets::ConstructorMinigame
