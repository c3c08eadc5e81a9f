#pragma once

#include "game/house/rooms/RoomUnlockManagerData.h"

namespace nibbets {

// Opens the rooms of the house as the stories go on. Nothing of it is saved: what is open follows from the stories that
// are finished.
class RoomUnlockManager : public Component {
 public:
  static inline Single<RoomUnlockManager> Instance;
  static inline StaticEvent<> OnRoomUnlockManagerLoaded;
  static inline StaticEvent<std::string> OnRoomUnlock;  // a story has just opened this room

  Ref<RoomUnlockManagerData> manager;
  int RoomCount = 0;  // rooms shown at the start and by stories since
  bool IsRoomUnlocked(const std::string& roomKey) const;
  void EnableRoom(const std::string& key, Ref<RoomUnlockAsset> value);
  void OpenRoomsOf(const std::string& storyTime);  // they belong to the player from now on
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
