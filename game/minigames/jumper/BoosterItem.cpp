/*
 * Draws a jet pack or a magnet at random, never `CoinsGenerator`, and on collection sends its
 * picture to the matching button.
 */
#include "game/minigames/jumper/BoosterItem.h"

#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"

namespace nibbets::JumperV3 {

void BoosterItem::Init(Ref<GridTile> gridTile) {
  PlatformItem::Init(gridTile);
  auto& game = *GameManager::Instance;
  collectSound = &game.currencyCollectSound;
  boosterReward = Random::range(0, 2) == 0 ? Booster::JetPack : Booster::Magnet;
  Show(game.GetBoosterSprite(boosterReward), game.GetBoosterBorderSprite(boosterReward));
}

bool BoosterItem::Collect(bool) {
  auto& screen = *JumperUI::Instance;
  // The callback holds a copy of the booster, since this item may be set up again with another one
  // before the picture arrives.
  screen.VisualItemMove(
      itemSprite, transform->position(), screen.GetBoosterUIElementPos(boosterReward),
      [booster = boosterReward] { GameManager::Instance->ChangeBoosterAmount(booster, 1); }, -1);
  return true;
}

}  // namespace nibbets::JumperV3
