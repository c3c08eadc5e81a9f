#pragma once

#include "game/house/rooms/RoomUnlockManagerData.h"

namespace nibbets {

// Opens the rooms of the house as the player finishes stories. The open rooms are not saved, because they follow from the
// finished stories.
class RoomUnlockManager : public Component {
 public:
  static inline Single<RoomUnlockManager> Instance;
  static inline StaticEvent<> OnRoomUnlockManagerLoaded;
  static inline StaticEvent<std::string> OnRoomUnlock;  // the key of a room that a story has just opened

  Ref<RoomUnlockManagerData> manager;
  int RoomCount = 0;  // rooms shown at the start and by stories since
  bool IsRoomUnlocked(const std::string& roomKey) const;
  void EnableRoom(const std::string& key, Ref<RoomUnlockAsset> value);
  void OpenRoomsOf(const std::string& storyTime);  // lets the player use the rooms that this story opens
  void CheckForSceneUnlockDuringStorytime(const std::string& storyTime);
  void CheckForSceneUnlockAfterStorytime(const std::string& storyTime);

  void onCreated() override;
  static void describe(Type<RoomUnlockManager>& type);

 private:
  void Init();
  void StoryTimeManagerLoaded();
  const std::vector<RoomUnlockManagerData::Row>& Rooms() const;
};

}  // namespace nibbets
