#pragma once

#include <memory>

#include "game/house/CollectibleData.h"

namespace nibbets {

// Remembers what changes all the time in the house, also while the player is elsewhere.
class HouseManager : public Component {
 public:
  static inline Single<HouseManager> Instance;

  std::vector<std::shared_ptr<CollectibleData>> collectablesData;  // what lies on the floor; shared with the things themselves

  void onCreated() override {
    if (Instance.claim(this)) object->surviveSceneChanges();
  }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
