/*
 * Holds the table that leads from a room's key to its unlock asset, and a reference that looks up
 * an asset there by key.
 */
#pragma once

#include "game/backbone/Registry.h"
#include "game/house/rooms/RoomUnlockAsset.h"

namespace nibbets {

// The table of all rooms.
class RoomUnlockManagerData : public Registry<RoomUnlockManagerData, Ref<RoomUnlockAsset>> {
 public:
  static constexpr const char* TooMany = "Can't have multiple Scene Unlock managers!";
  std::vector<Row> itemDict;
  std::vector<Row>& Rows() { return itemDict; }

  bool SceneExists(const std::string& name) const { return Find(name); }
  // An unknown key gives an empty reference, which must be tested before use.
  Ref<RoomUnlockAsset> GetRoomUnlockData(const std::string& name) const {
    const auto* row = Find(name);
    return row ? row->Value : Ref<RoomUnlockAsset>();
  }

  static void describe(Type<RoomUnlockManagerData>& type) { type.field("itemDict", &RoomUnlockManagerData::itemDict); }
};

// Refers to a room by its key, for use in other content.
struct RoomUnlockReference {
  std::string name;

  Ref<RoomUnlockAsset> Item() {
    // A found asset is kept, so changing `name` afterwards has no effect. While the table is
    // absent or lacks the key, each call tries again.
    if (!item && RoomUnlockManagerData::Instance) item = RoomUnlockManagerData::Instance->GetRoomUnlockData(name);
    return item;
  }
  static void describe(Type<RoomUnlockReference>& type) { type.field("name", &RoomUnlockReference::name); }

 private:
  Ref<RoomUnlockAsset> item;
};

}  // namespace nibbets
