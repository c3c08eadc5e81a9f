/*
 * Sets up a thing of the house on creation: finds its renderers, registers it, and settles whether
 * it is locked, boxed or opened along with its room.
 */
#include "game/house/ItemBase.h"

#include "framework/SavedData.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseItemManagerData.h"
#include "game/house/ItemBox.h"
#include "game/house/ItemManager.h"
#include "game/house/RoomData.h"

namespace nibbets {

// Only the key's presence counts, not its value: the tag "lamp" is locked until "lamp_unlocked"
// exists.
bool ItemBase::IsLocked() const { return !itemTag.empty() && !SavedData::HasKey(savedataUnlockKey()); }

void ItemBase::onCreated() {
  if (!renderer) renderer = object->get<Renderer>();
  if (!skeletonAnimation) skeletonAnimation = object->get<SkeletonRenderer>();
  ItemManager::Instance->AddItemReference(this);
  if (!IsLocked()) return;

  auto& house = *HouseAreas::Instance;
  const auto room = house.GetRoomDataOfItem(this);
  HouseItemData data;
  ItemBoxData boxData;
  // The room takes precedence over box data, so such a thing is unlocked for good and gets no box.
  if (room && room->unlockEntireRoom) {
    SavedData::SetString(savedataUnlockKey(), std::to_string(Time::unixSeconds()));
  } else if (HouseItemManagerData::ItemExists(itemTag, data) && data.TryGetBoxData(boxData)) {
    itemBox = house.SpawnItemBox(boxData.boxType);
    itemBox->SetUpBox(this, boxData);
    // Returning here skips the recalculation below, which still runs for a locked thing without
    // box data.
    return;
  }
  house.RecalculateActiveArea();
}

void ItemBase::describe(Type<ItemBase>& type) {
  type.field("itemTag", &ItemBase::itemTag).field("renderer", &ItemBase::renderer).field("skeletonAnimation", &ItemBase::skeletonAnimation);
}

}  // namespace nibbets
