/*
 * Shows a crafted item in a slot and tells listeners about it. The slot keeps only the key and the
 * kinds, and looks the item up in `CraftedItemsManager` whenever it needs it.
 */
#include "game/creative/CraftedItemSlot.h"

#include "engine/text/NumberText.h"
#include "game/creative/CraftedItemsManager.h"

namespace nibbets {
namespace {

CraftedItemsManager::Item ItemOf(ItemType type, const std::string& key) {
  const auto id = NumberText::tryParse<int>(key);
  return id ? CraftedItemsManager::Instance->GetCraftedItem(type, *id) : nullptr;
}

}  // namespace

void CraftedItemSlot::SetImage(std::shared_ptr<Sprite> sprite, glm::vec4 color) {
  image->setSprite(std::move(sprite));
  image->setColour(color);
}

void CraftedItemSlot::PopulateSlot(const std::string& key, ItemType itemType, TemplateType templateType) {
  const auto item = ItemOf(itemType, key);
  // All checks come before the first change, so an item without a readable picture leaves the slot
  // as it was, too.
  if (!item || !item->GetItemSprite()) return;
  SetImage(item->GetItemSprite(), glm::vec4(1));
  image->setMaterial(nullptr);
  itemData = std::make_shared<InventoryItemData>(InventoryItemData{key, itemType, templateType});
  ActivateSpecialImage(false);
  onPopulateSlotEvent(this, itemData);
}

// Asks the manager anew, so a slot counts as empty once its item is deleted.
bool CraftedItemSlot::IsPopulated() const { return itemData && ItemOf(itemData->itemType, itemData->key); }

}  // namespace nibbets
