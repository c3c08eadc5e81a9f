#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

enum class StickerState { Empty = 0, Collected = 1, Waiting = 2, Viewed = 3 };
enum class UnlockRequirement { Animal = 0, StoryTime = 1, Ad = 2 };

// One sticker of the album, and how far the player has come with it.
class StickerParameterSO : public DataAsset {
 public:
  int id = 0;  // identifies the sticker in the saved data
  std::string description;
  std::string key;  // names the creature or the story that brings the sticker
  std::shared_ptr<Sprite> sprite;
  StickerState state = StickerState::Empty;
  UnlockRequirement unlockRequirement = UnlockRequirement::Animal;

  static void describe(Type<StickerParameterSO>& type) {
    using S = StickerParameterSO;
    type.field("id", &S::id).field("description", &S::description).field("key", &S::key).field("state", &S::state);
    type.field("sprite", &S::sprite);
    type.field("unlockRequirement", &S::unlockRequirement);
  }
};

}  // namespace nibbets
