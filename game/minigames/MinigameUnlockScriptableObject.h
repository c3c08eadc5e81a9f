#pragma once

#include "engine/scene/DataAsset.h"
#include "game/minigames/Minigame.h"
#include "game/story/StoryTimeItem.h"

namespace nibbets {

// Says after which story a mini-game is unlocked. With the story "START" it is unlocked from the beginning.
class MinigameUnlockScriptableObject : public DataAsset {
 public:
  static constexpr const char* START = "START";
  Minigame minigame = Minigame::PetsRacing;
  StoryTimeItem activeAfterStorytime;

  static void describe(Type<MinigameUnlockScriptableObject>& type) {
    type.field("minigame", &MinigameUnlockScriptableObject::minigame)
        .field("activeAfterStorytime", &MinigameUnlockScriptableObject::activeAfterStorytime);
  }
};

}  // namespace nibbets
