#include "game/house/HouseController.h"
#include "game/house/RoomData.h"

// The rooms of the house.
namespace nibbets {

void HouseController::EnableRoom(const std::string& roomKey) {
  for (auto& room : rooms)
    if (room->GetRoomKey() == roomKey) room->object->setActive(true);
}

void HouseController::SetRoomActive(const std::string& roomKey) {
  for (auto& room : rooms)
    if (room->GetRoomKey() == roomKey) {
      room->isActive = true;
      room->object->setActive(true);
    }
}

Ref<RoomData> HouseController::GetRoomDataOfItem(Ref<ItemBase> item) const {
  for (auto& room : rooms)
    if (room->Contains(item->transform->position().x)) return room;
  return {};
}

}  // namespace nibbets
