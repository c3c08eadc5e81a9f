#pragma once

#include "engine/physics/Collider2D.h"
#include "game/house/rooms/RoomUnlockAsset.h"

namespace nibbets {

// A room of the house. A story that opens a room already plays in it, so a room can be visible before the player may use it.
class RoomData : public Component {
 public:
  Ref<RoomUnlockAsset> roomUnlockData;
  bool isActive = false;          // creatures may go there, and its boxes can be opened
  bool unlockEntireRoom = false;  // its things do not start in boxes

  std::string GetRoomKey() const { return roomUnlockData ? roomUnlockData->roomKey : ""; }
  std::string GetRequiredSTKey() const { return roomUnlockData ? roomUnlockData->activeAfterStorytime.name : ""; }
  void SetUnlockEntireRoom() { unlockEntireRoom = true; }
  // The extent of the room: the collider that content names, or the one on this object.
  Ref<Collider2D> HouseBounds();
  bool Contains(float x);  // whether x lies inside the room; its edges do not count

  static void describe(Type<RoomData>& type);

 private:
  Ref<Collider2D> _houseBounds;
};

}  // namespace nibbets
