#pragma once

#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// One kind of raft, and how often it comes among the others.
struct PlatformPrefab {
  Ref<SceneObject> prefab;
  int spawnChance = 100;

  static void describe(Type<PlatformPrefab>& type) {
    type.field("prefab", &PlatformPrefab::prefab).field("spawnChance", &PlatformPrefab::spawnChance);
  }
};

}  // namespace nibbets::PetsRacing
