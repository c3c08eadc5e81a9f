/*
 * Keeps the list of unopened boxes; taking one off also announces its item as unlocked.
 */
#include "game/house/ItemManager.h"

namespace nibbets {

void ItemManager::AddItemBoxReference(Ref<ItemBox> itemBox, bool removeFlag) {
  if (!removeFlag) {
    activeItemBoxList.push_back(itemBox);
    return;
  }
  std::erase(activeItemBoxList, itemBox);
  OnUnlockItem(itemBox->item->itemTag);
}

}  // namespace nibbets
