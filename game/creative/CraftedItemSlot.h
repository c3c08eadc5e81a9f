#pragma once

#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/SlotPictures.h"

namespace nibbets {

// A place in a story's price for something that the player has made. It shows what belongs there until one of the player's
// own things takes the place.
class CraftedItemSlot : public Component, public SlotPictures {
 public:
  using Data = std::shared_ptr<InventoryItemData>;
  Event<Ref<CraftedItemSlot>, Data> onPopulateSlotEvent;

  const Data& ItemData() const { return itemData; }
  void SetItemData(Data data) { itemData = std::move(data); }
  void SetImage(std::shared_ptr<Sprite> sprite, glm::vec4 color);

  // With the thing whose number the key spells. One that is not there any more changes nothing.
  void PopulateSlot(const std::string& key, ItemType itemType, TemplateType templateType);
  bool IsPopulated() const;
  void ClearSlot() { itemData = nullptr; }

  void onStarted() override { ShowSpecial(true); }
  static void describe(Type<CraftedItemSlot>& type) { type.base<SlotPictures>(); }

 protected:
  Ref<Image> Ground() const override { return object->get<Image>(); }

 private:
  Data itemData;  // without a key while it is empty
};

}  // namespace nibbets
