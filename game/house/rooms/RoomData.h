#pragma once

#include "engine/physics/Collider2D.h"
#include "game/house/rooms/RoomUnlockAsset.h"

namespace nibbets {

// A room of the house. It may be shown without belonging to the player yet: a story plays in the room that it opens.
class RoomData : public Component {
 public:
  Ref<RoomUnlockAsset> roomUnlockData;
  bool isActive = false;          // creatures may go there, and its boxes can be opened
  bool unlockEntireRoom = false;  // nothing in it waits in a box

  std::string GetRoomKey() const { return roomUnlockData ? roomUnlockData->roomKey : ""; }
  std::string GetRequiredSTKey() const { return roomUnlockData ? roomUnlockData->activeAfterStorytime.name : ""; }
  void SetUnlockEntireRoom() { unlockEntireRoom = true; }
  // How far it reaches; the object's own collider unless another one is named.
  Ref<Collider2D> HouseBounds();
  bool Contains(float x);  // its walls belong to no room

  static void describe(Type<RoomData>& type);

 private:
  Ref<Collider2D> _houseBounds;
};

}  // namespace nibbets
