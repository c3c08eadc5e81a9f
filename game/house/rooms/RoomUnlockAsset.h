#pragma once

#include "game/story/StoryTimeItem.h"

namespace nibbets {

// Names a room of the house, and the story after which the player may use it.
class RoomUnlockAsset : public DataAsset {
 public:
  std::string roomKey;
  StoryTimeItem activeAfterStorytime;

  static void describe(Type<RoomUnlockAsset>& type) {
    type.field("roomKey", &RoomUnlockAsset::roomKey).field("activeAfterStorytime", &RoomUnlockAsset::activeAfterStorytime);
  }
};

}  // namespace nibbets
