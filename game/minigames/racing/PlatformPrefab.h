#pragma once

#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// One kind of raft; `spawnChance` is its weight among all kinds of a level.
struct PlatformPrefab {
  Ref<SceneObject> prefab;
  int spawnChance = 100;

  static void describe(Type<PlatformPrefab>& type) {
    type.field("prefab", &PlatformPrefab::prefab).field("spawnChance", &PlatformPrefab::spawnChance);
  }
};

}  // namespace nibbets::PetsRacing
