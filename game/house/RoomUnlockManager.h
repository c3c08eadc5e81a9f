#pragma once

#include "game/house/RoomUnlockManagerData.h"

namespace nibbets {

// Opens the rooms of the house as the stories go on. Nothing of it is saved: what is open follows from the stories that
// are finished.
class RoomUnlockManager : public Component {
 public:
  static inline Single<RoomUnlockManager> Instance;
  static inline StaticEvent<> OnRoomUnlockManagerLoaded;
  static inline StaticEvent<std::string> OnRoomUnlock;  // a story has just opened this room

  int RoomCount = 0;  // rooms shown at the start and by stories since
  Ref<RoomUnlockManagerData> Manager() const { return manager; }
  bool IsRoomUnlocked(const std::string& roomKey) const;
  void EnableRoom(const std::string& key, Ref<RoomUnlockAsset> value);
  void CheckForSceneUnlockDuringStorytime(const std::string& storyTime);
  void CheckForSceneUnlockAfterStorytime(const std::string& storyTime);

  void onCreated() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<RoomUnlockManager>& type);

 private:
  void Init();
  void StoryTimeManagerLoaded();
  const std::vector<RoomUnlockManagerData::Row>& Rooms() const;

  Ref<RoomUnlockManagerData> manager;
};

// Names a room in the description of something else.
struct RoomUnlockReference {
  std::string name;

  Ref<RoomUnlockAsset> Item() {
    if (!item && RoomUnlockManager::Instance && RoomUnlockManager::Instance->Manager()) item = RoomUnlockManager::Instance->Manager()->GetRoomUnlockData(name);
    return item;
  }
  static void describe(Type<RoomUnlockReference>& type) { type.field("name", &RoomUnlockReference::name); }

 private:
  Ref<RoomUnlockAsset> item;
};

}  // namespace nibbets
