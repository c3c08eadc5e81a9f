#pragma once

#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/MovingUISlotGeneric.h"
#include "game/house/windows/SlotPictures.h"

namespace nibbets {

// A slot for one of the player's things, such as a part of a story's price. While the slot is empty, its picture shows what
// belongs there.
class MovingUIInventoryItemSlot : public MovingUISlotGeneric<InventoryItemData>, public SlotPictures {
 public:
  using Base = MovingUISlotGeneric<InventoryItemData>;

  bool scaleItemOnPopulate = false;  // scales the item to the size of the slot's picture

  std::shared_ptr<InventoryItemData> ItemData() const { return data; }
  void SetItemData(std::shared_ptr<InventoryItemData> item) { data = std::move(item); }
  void SetImage(std::shared_ptr<Sprite> sprite) { image->setSprite(std::move(sprite)); }

  void ClearSlot(bool returnedItemMovable) override;
  bool AutoPopulateSlot(std::function<void(bool)> OnComplete) override;
  void OnPopulateSlot(Ref<Window> window, std::shared_ptr<InventoryItemData> item, Ref<Transform> uiObject) override;

  void onPointerUp(const PointerEvent& event) override;
  void onStarted() override;
  static void describe(Type<MovingUIInventoryItemSlot>& type);

 protected:
  Ref<Image> Ground() const override { return object->get<Image>(); }
};

}  // namespace nibbets
