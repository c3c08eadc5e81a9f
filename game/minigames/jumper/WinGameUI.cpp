/*
 * Adds the creature's win sound to the shared win window and supplies it with the collected amount
 * of the default currency and the way out of the minigame.
 */
#include "game/minigames/jumper/WinGameUI.h"

#include "game/minigames/jumper/CurrencyItem.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

void WinGameUI::Open() {
  MinigameWinUI::Open();
  GameManager::Instance->player->PlayWinReactionSound();
}

int WinGameUI::CollectedAmount() const { return GameManager::Instance->GetCollectedCurrency(CurrencyItem::DEFAULT_CURRENCY_NAME); }
bool WinGameUI::GoHome() { return GameManager::Instance->ExitMiniGame(); }

}  // namespace nibbets::JumperV3
