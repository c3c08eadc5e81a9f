/*
 * Shows a token on a leaf and, on collection, sends its picture to the progress bar, which is
 * credited only by the callback of that flight.
 */
#include "game/minigames/jumper/BoosterTokenItem.h"

#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"

namespace nibbets::JumperV3 {

void BoosterTokenItem::Init(Ref<GridTile> gridTile) {
  PlatformItem::Init(gridTile);
  collectSound = &GameManager::Instance->boosterTokenCollectSound;
  Show(GameManager::Instance->GetBoosterTokenSprite());
}

bool BoosterTokenItem::Collect(bool) {
  constexpr int kBelowTheBar = 2;
  auto& screen = *JumperUI::Instance;
  // The callback captures nothing of the item, so the item may be reused in the meantime.
  screen.VisualItemMove(
      itemSprite, transform->position(), screen.GetBoosterProgressBar(), [] { JumperUI::Instance->AddBoosterProgress(SHARE_OF_BAR); }, kBelowTheBar);
  return true;
}

}  // namespace nibbets::JumperV3
