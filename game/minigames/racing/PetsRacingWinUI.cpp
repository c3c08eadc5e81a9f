/*
 * Hands the win window's question about the reward and its two ways out straight on to the
 * GameManager, keeping no state itself.
 */
#include "game/minigames/racing/PetsRacingWinUI.h"

#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {

int PetsRacingWinUI::CollectedAmount() const { return GameManager::Instance->GetTotalEarnedCurrencyAmount(); }
bool PetsRacingWinUI::GoHome() { return GameManager::Instance->ExitMiniGame(); }
void PetsRacingWinUI::OnPressNextLevel() { GameManager::Instance->NextLevel(); }

}  // namespace nibbets::PetsRacing
