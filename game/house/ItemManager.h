#pragma once

#include <limits>

#include "game/progression/StickerBox.h"
#include "game/progression/StickerParameterSO.h"

namespace nibbets {

// Knows the things of the house and the boxes in which some of them still wait.
class ItemManager : public Component {
 public:
  static inline Single<ItemManager> Instance;

  // x of the outermost boxes; without any, nothing lies beyond either side.
  std::pair<float, float> GetSidemostItemPositions() const {
    return {std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};
  }

  // The box of the sticker that this brings; none, and an error line, when it brings none.
  Ref<StickerBox> SpawnStickerBox(glm::vec3, UnlockRequirement, const std::string&) {
    Log::error("Attempted to spawn a null StickerBox");
    return {};
  }

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
