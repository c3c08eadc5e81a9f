/*
 * Finds the collider that gives a room its extent, and tests x positions against it.
 */
#include "game/house/rooms/RoomData.h"

namespace nibbets {

void RoomData::describe(Type<RoomData>& type) {
  type.field("roomUnlockData", &RoomData::roomUnlockData).field("houseBounds", &RoomData::_houseBounds).field("isActive", &RoomData::isActive);
}

Ref<Collider2D> RoomData::HouseBounds() {
  // Searched on demand and then kept; while none is found, each call searches again.
  if (!_houseBounds) _houseBounds = object->get<Collider2D>();
  return _houseBounds;
}

bool RoomData::Contains(float x) {
  if (!HouseBounds()) return false;
  const auto bounds = HouseBounds()->bounds();
  return bounds.lower.x < x && x < bounds.upper.x;
}

}  // namespace nibbets
