/*
 * Gives the item its sound and advertisement picture, and answers a collection by opening the
 * window for watching; an attempt that does not count returns false and opens nothing.
 */
#include "game/minigames/jumper/AdItem.h"

#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"

namespace nibbets::JumperV3 {

void AdItem::Init(Ref<GridTile> gridTile) {
  PlatformItem::Init(gridTile);
  collectSound = &GameManager::Instance->boosterTokenCollectSound;
  Show(GameManager::Instance->GetAdSprite());
}

bool AdItem::Collect(bool playerActivated) {
  if (!playerActivated || GameManager::Instance->IsGameCompleted()) return false;
  JumperUI::Instance->OpenWatchAd();
  return true;
}

}  // namespace nibbets::JumperV3
