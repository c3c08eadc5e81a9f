/*
 * Registers the fields of a level by name, leaving out `levelState`, which the map sets and saves,
 * so that a level's own data says nothing about the player's progress.
 */
#include "game/minigames/constructor/LevelData.h"

namespace nibbets::ConstructorMinigame {

void LevelData::describe(Type<LevelData>& type) {
  using Self = LevelData;
  type.field("id", &Self::id)
      .field("activeBlocks", &Self::activeBlocks)
      .field("disabledBlocks", &Self::disabledBlocks)
      .field("staticBlocks", &Self::staticBlocks);
  type.field("finalTargetGraphic", &Self::finalTargetGraphic).field("finalTargetGraphicPos", &Self::finalTargetGraphicPos);
  type.field("finalTargetGraphicScale", &Self::finalTargetGraphicScale);
  type.field("rewardCurrency", &Self::rewardCurrency).field("rewardAmount", &Self::rewardAmount);
}

}  // namespace nibbets::ConstructorMinigame
