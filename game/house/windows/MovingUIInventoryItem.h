#pragma once

#include "engine/ui/ScrollView.h"
#include "game/house/DragStates.h"
#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/InventoryItemUI.h"
#include "game/house/windows/MovingUIWindowGeneric.h"

namespace nibbets {

class MovingUIInventoryItemSlot;

// A currency, drawing or hat in the strip of what the player has. Sideways a finger moves the strip; upwards, or after it
// has rested, it pulls the thing out. A unit of a currency is spent from then on until it has flown back.
class MovingUIInventoryItem : public MovingUIWindowGeneric<InventoryItemData> {
 public:
  using Base = MovingUIWindowGeneric<InventoryItemData>;
  static constexpr float holdThreshold = 0.2f;  // seconds

  Ref<ScrollView> scrollRect;
  Ref<InventoryItemUI> inventoryItemUI;
  bool highlighted = false;  // a touch is enough to pull it out
  DragStates dragState = DragStates::NONE;
  SoundItem pickSound, currencyBackSound;

  std::shared_ptr<InventoryItemData> ItemData() const { return data; }
  void SetItemData(std::shared_ptr<InventoryItemData> item) { data = std::move(item); }
  void FindSlots();
  bool AreClonesActive() const;
  void PopulateSlotAuto(Ref<MovingUIInventoryItemSlot> slot, std::function<void(bool)> OnComplete);
  bool IsSpent() const;  // a currency of which there is none
  void Spend() { ChangeUnits(-1); }
  void GiveBack();

  void onDrag(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerDown(const PointerEvent& event) override;
  void OnDuplicateDrag(const PointerEvent& event, Ref<Slot> slot) override;
  void OnDuplicateUp(const PointerEvent& event, Ref<Slot> slot) override;
  void OnDuplicateDown(const PointerEvent& event, Ref<Slot> slot) override;
  void onCreated() override;
  static void describe(Type<MovingUIInventoryItem>& type);

 private:
  bool IsCurrency() const { return data && data->itemType == ItemType::Currency; }
  void ChangeUnits(int amount);
  bool StartItemDrag(const PointerEvent& event);  // false when there is nothing left of it
  void Decide(const PointerEvent& event);

  glm::vec2 dragItemThreshold{60, 30};        // at most so far sideways, at least so far up or down, in pixels
  glm::vec3 dragScrollThreshold{30, 30, 70};  // at least sideways, at most up or down; or at least so far sideways
  double clickTime = 0;
  glm::vec2 startPosition{0};
};

}  // namespace nibbets
