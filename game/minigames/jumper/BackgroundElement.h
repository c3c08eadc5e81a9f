#pragma once

#include "framework/Prelude.h"

namespace nibbets::JumperV3 {

enum class BackgroundObjectType {
  Stalk = 0,
  Trunk = 1,
  BackgroundStalk1 = 2,
  BackgroundStalk2 = 3,
  BackgroundHill = 4,
  ForeGrondHill1 = 5,
  ForeGrondHill2 = 6,
  Ending = 7,
  EndingLine = 8
};

// The grid on which one kind of decoration stands.
struct BackgroundTypeOffsets {
  BackgroundObjectType backgroundType = BackgroundObjectType::Stalk;
  glm::vec2 pos{1, 0};  // distance from one decoration to the next, in whole units
  glm::vec2 offset{0};
  bool ignoreLevelEnd = false;       // the decoration also stands above the finish
  bool justLevelEnd = false;         // the decoration stands only in the row of the finish
  glm::vec2 addToSpawningBounds{0};  // for large decorations, which must exist before their middle comes into view

  glm::ivec2 Step() const { return glm::ivec2(pos); }
  static void describe(Type<BackgroundTypeOffsets>& type);
};

// One picture for a kind of decoration, and the heights at which it may stand.
struct BackgroundPrefab {
  Ref<SceneObject> prefab;
  int spawnRangeMin = 0, spawnRangeMax = 0;
  bool hasMax = false;
  BackgroundObjectType type = BackgroundObjectType::Stalk;

  bool FitsHeight(int y) const { return spawnRangeMin <= y && (!hasMax || y <= spawnRangeMax); }
  static void describe(Type<BackgroundPrefab>& type);
};

}  // namespace nibbets::JumperV3
