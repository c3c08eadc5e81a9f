/*
 * Finds the parts a thing of the house needs, reports it to the keeper, and reads its lock state
 * from saved data.
 */
#include "game/house/places/ItemBase.h"

#include "framework/saving/SavedData.h"
#include "game/house/places/ItemKeeper.h"

namespace nibbets {

// The key's mere presence unlocks; its value is not read.
bool ItemBase::IsLocked() const { return !itemTag.empty() && !SavedData::HasKey(savedataUnlockKey()); }

void ItemBase::onCreated() {
  // References set in content win.
  if (!renderer) renderer = object->get<Renderer>();
  if (!skeletonAnimation) skeletonAnimation = object->get<SkeletonRenderer>();
  ItemKeeper::Instance->TakeIn(this);
}

void ItemBase::describe(Type<ItemBase>& type) {
  type.field("itemTag", &ItemBase::itemTag).field("renderer", &ItemBase::renderer).field("skeletonAnimation", &ItemBase::skeletonAnimation);
}

}  // namespace nibbets
