#pragma once

#include "game/story/StoryTimeItem.h"

namespace nibbets {

// One room of the house, and the story after which it belongs to the player.
class RoomUnlockAsset : public DataAsset {
 public:
  std::string roomKey;
  StoryTimeItem activeAfterStorytime;

  static void describe(Type<RoomUnlockAsset>& type) {
    type.field("roomKey", &RoomUnlockAsset::roomKey).field("activeAfterStorytime", &RoomUnlockAsset::activeAfterStorytime);
  }
};

}  // namespace nibbets
