#pragma once

#include "game/house/InventoryItemData.h"
#include "game/house/MovingUISlotGeneric.h"

namespace nibbets {

// A place for something out of the player's bag, such as a part of a story's price. While it is empty its picture says
// what belongs there.
class MovingUIInventoryItemSlot : public MovingUISlotGeneric<InventoryItemData> {
 public:
  using Base = MovingUISlotGeneric<InventoryItemData>;

  Ref<Image> image;
  Ref<SceneObject> specialButton;    // shows one more picture
  bool scaleItemOnPopulate = false;  // to the size of the picture

  std::shared_ptr<InventoryItemData> ItemData() const { return data; }
  void SetItemData(std::shared_ptr<InventoryItemData> item) { data = std::move(item); }
  void SetImage(std::shared_ptr<Sprite> sprite) { image->setSprite(std::move(sprite)); }
  void EnableSlotImage(bool enable) { image->setEnabled(enable); }
  void SetSpecialImage(std::shared_ptr<Sprite> sprite);
  void ActivateSpecialImage(bool enable);
  void HideSlotGraphics(bool hide);

  void ClearSlot(bool returnedItemMovable) override;
  bool AutoPopulateSlot(std::function<void(bool)> OnComplete) override;
  void OnPopulateSlot(Ref<Window> window, std::shared_ptr<InventoryItemData> item, Ref<Transform> uiObject) override;

  void onPointerUp(const PointerEvent& event) override;
  void onStarted() override;
  static void describe(Type<MovingUIInventoryItemSlot>& type);

 private:
  void ShowSpecial(bool show);

  glm::vec4 savedColor{1};
  bool isHidden = false;
  bool isSpecialImageActive = false;
};

}  // namespace nibbets
