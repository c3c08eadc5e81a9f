#pragma once

#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/SlotPictures.h"

namespace nibbets {

// A place in a story's price for something that the player has made. It shows which kind of thing is wanted until the player
// puts one there.
class CraftedItemSlot : public Component, public SlotPictures {
 public:
  using Data = std::shared_ptr<InventoryItemData>;
  Event<Ref<CraftedItemSlot>, Data> onPopulateSlotEvent;

  const Data& ItemData() const { return itemData; }
  void SetItemData(Data data) { itemData = std::move(data); }
  void SetImage(std::shared_ptr<Sprite> sprite, glm::vec4 color);

  // `key` is the number of the crafted item. Changes nothing if that item no longer exists.
  void PopulateSlot(const std::string& key, ItemType itemType, TemplateType templateType);
  bool IsPopulated() const;
  void ClearSlot() { itemData = nullptr; }

  void onStarted() override { ShowSpecial(true); }
  static void describe(Type<CraftedItemSlot>& type) { type.base<SlotPictures>(); }

 protected:
  Ref<Image> Ground() const override { return object->get<Image>(); }

 private:
  Data itemData;  // its key is empty until the player has put an item here
};

}  // namespace nibbets
