/*
 * Registers seven room and unlock classes under their text names. This registerRooms has external
 * linkage, unlike its namesake in HouseTypes.cpp, so other files can call it through the header.
 */
#include "game/house/RoomTypes.h"

#include "game/house/RoomData.h"
#include "game/house/RoomUnlockManager.h"
#include "game/house/UnlockableItemManager.h"

namespace nibbets {

void registerRooms() {
  Types::add<RoomData>("RoomData");
  Types::add<RoomUnlockAsset>("RoomUnlockAsset");
  Types::add<RoomUnlockManager>("RoomUnlockManager");
  Types::add<RoomUnlockManagerData>("RoomUnlockManagerData");
  Types::add<UnlockableItemAsset>("UnlockableItemAsset");
  Types::add<UnlockableItemManager>("UnlockableItemManager");
  Types::add<UnlockableItemManagerData>("UnlockableItemManagerData");
}

}  // namespace nibbets
