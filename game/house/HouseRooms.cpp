/*
 * Opens rooms, finds the room or thing at a place, and makes item boxes. `SetRoomActive` builds on
 * `EnableRoom` and has the active area recalculated when a room was really opened, so repeated
 * calls for an open room are cheap. The searches return an empty `Ref` when nothing fits.
 */
#include "engine/physics/Physics2D.h"
#include "framework/Lists.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/HouseAreas.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/things/ItemBox.h"
#include "game/house/things/ItemManager.h"

// The part of `HouseAreas` that deals with single rooms and things.
namespace nibbets {

// Switches on the room's object but leaves `isActive` alone, so code that checks that flag still
// takes the room for closed.
void HouseAreas::EnableRoom(const std::string& roomKey) {
  for (auto& room : rooms)
    if (room->GetRoomKey() == roomKey) room->object->setActive(true);
}

void HouseAreas::SetRoomActive(const std::string& roomKey) {
  EnableRoom(roomKey);
  bool isNew = false;
  for (auto& room : rooms) {
    if (room->GetRoomKey() != roomKey || room->isActive) continue;
    room->isActive = true;
    isNew = true;
  }
  if (isNew) RecalculateActiveArea();
}

Ref<RoomData> HouseAreas::GetRoomDataOfItem(Ref<ItemBase> item) const {
  // Only x counts, and where rooms overlap the first one in `rooms` wins.
  for (auto& room : rooms)
    if (room->Contains(item->transform->position().x)) return room;
  return {};
}

void HouseAreas::RegisterMinigameDoor(Ref<DoorLoadMinigame> door) { AddOnce(minigameDoors, door); }

Ref<ItemBase> HouseAreas::GetItemAtPos(glm::vec3 pos, std::type_index desiredType) const {
  Ref<ItemBase> nearest;
  float least = 0;
  for (auto& [tag, item] : ItemManager::Instance->activeItemDict) {
    if (!item) continue;
    const auto& thing = *item;
    const float distance = glm::distance(pos, thing.transform->position());
    // The type must match exactly: an item of a class derived from `desiredType` is passed over.
    // On equal distances the earlier item stays, so with 5, 3 and 3 the second one is returned.
    if (desiredType != typeid(thing) || (nearest && distance >= least)) continue;
    nearest = item;
    least = distance;
  }
  return nearest;
}

Ref<ObjectOfInterest> HouseAreas::GetClosestObjectOfInterest(glm::vec3 targetPos) const {
  constexpr float kRadius = 1.25f, kDistance = 20;
  Ref<ObjectOfInterest> nearest;
  float least = 0;
  for (auto& hit : Physics2D::circleCast(targetPos, kRadius, {0, 0}, kDistance)) {
    const auto object = hit.object->get<ObjectOfInterest>();
    // Measured to the object's own position, not to where the circle touched it. The 0 for a hit
    // without an `ObjectOfInterest` is not used, since the next line skips that hit.
    const float distance = object ? glm::distance(targetPos, object->transform->position()) : 0;
    if (!object || (nearest && distance >= least)) continue;
    nearest = object;
    least = distance;
  }
  return nearest;
}

Ref<ItemBox> HouseAreas::SpawnItemBox(BoxType variant) {
  const auto made = itemBoxTemplate ? instantiate(itemBoxTemplate) : Ref<SceneObject>();
  const auto box = made ? made->get<ItemBox>() : Ref<ItemBox>();
  // Without a renderer or pictures, the box is returned as the template made it; without a
  // template, the result is empty.
  if (!box || !box->spriteRenderer || itemBoxSprites.empty()) return box;
  const auto picture = static_cast<std::size_t>(variant);
  // A variant without its own picture gets the first one: with three pictures, variant 3 shows
  // picture 0.
  box->spriteRenderer->sprite = itemBoxSprites[picture < itemBoxSprites.size() ? picture : 0];
  return box;
}

void HouseAreas::describe(Type<HouseAreas>& type) {
  using H = HouseAreas;
  type.field("activeAreaConfinerController", &H::activeAreaConfinerController).field("totalAreaConfinerController", &H::totalAreaConfinerController);
  type.field("itemBoxTemplate", &H::itemBoxTemplate).field("paddingTemplate", &H::paddingTemplate).field("itemBoxSprites", &H::itemBoxSprites);
  type.method("AddVerticalPadding", &H::AddVerticalPadding);
}

}  // namespace nibbets
