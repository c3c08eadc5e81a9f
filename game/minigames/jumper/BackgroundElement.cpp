/*
 * Registers the fields of the two decoration records under fixed names, through which the engine's
 * type description reaches them.
 */
#include "game/minigames/jumper/BackgroundElement.h"

namespace nibbets::JumperV3 {

void BackgroundTypeOffsets::describe(Type<BackgroundTypeOffsets>& type) {
  using Self = BackgroundTypeOffsets;
  type.field("backgroundType", &Self::backgroundType)
      .field("pos", &Self::pos)
      .field("offset", &Self::offset)
      .field("ignoreLevelEnd", &Self::ignoreLevelEnd);
  type.field("justLevelEnd", &Self::justLevelEnd).field("addToSpawningBounds", &Self::addToSpawningBounds);
}

void BackgroundPrefab::describe(Type<BackgroundPrefab>& type) {
  using Self = BackgroundPrefab;
  type.field("prefab", &Self::prefab).field("spawnRangeMin", &Self::spawnRangeMin).field("spawnRangeMax", &Self::spawnRangeMax);
  // `spawnRangeMax` counts only with `hasMax`: for a minimum of 5 and a maximum of 0 without
  // `hasMax`, height 40 still fits.
  type.field("hasMax", &Self::hasMax).field("type", &Self::type);
}

}  // namespace nibbets::JumperV3
