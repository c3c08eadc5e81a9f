/*
 * Saves the opening before the manager announces it, so whoever reacts already finds the item
 * unlocked.
 */
#include "game/house/ItemBox.h"

#include "framework/SavedData.h"
#include "game/house/ItemManager.h"

namespace nibbets {

void ItemBox::SetUnlocked() {
  SavedData::SetString(item->savedataUnlockKey(), std::to_string(Time::unixSeconds()));
  ItemManager::Instance->AddItemBoxReference(Ref<ItemBox>(this), true);
}

}  // namespace nibbets
