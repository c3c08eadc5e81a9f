#pragma once

#include "engine/ui/ScrollView.h"
#include "game/house/DragStates.h"
#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/InventoryItemUI.h"
#include "game/house/windows/MovingUIWindowGeneric.h"

namespace nibbets {

class MovingUIInventoryItemSlot;

// A currency, drawing or hat in the strip of the player's things. A finger that moves sideways scrolls the strip; a finger that
// moves up, or rests first, pulls the thing out. A unit of a currency counts as spent from then on, until it has flown back.
class MovingUIInventoryItem : public MovingUIWindowGeneric<InventoryItemData> {
 public:
  using Base = MovingUIWindowGeneric<InventoryItemData>;
  static constexpr float holdThreshold = 0.2f;  // seconds

  Ref<ScrollView> scrollRect;
  Ref<InventoryItemUI> inventoryItemUI;
  bool highlighted = false;  // a touch pulls the thing out at once
  DragStates dragState = DragStates::NONE;
  SoundItem pickSound, currencyBackSound;

  std::shared_ptr<InventoryItemData> ItemData() const { return data; }
  void SetItemData(std::shared_ptr<InventoryItemData> item) { data = std::move(item); }
  void FindSlots();
  bool AreClonesActive() const;
  void PopulateSlotAuto(Ref<MovingUIInventoryItemSlot> slot, std::function<void(bool)> OnComplete);
  bool IsSpent() const;  // whether this is a currency of which the player has none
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
  bool StartItemDrag(const PointerEvent& event);  // false when the currency is spent
  void Decide(const PointerEvent& event);

  glm::vec2 dragItemThreshold{60, 30};        // pixels: pulls the thing out after at most x sideways and at least y up or down
  glm::vec3 dragScrollThreshold{30, 30, 70};  // pixels: scrolls after at least x sideways and at most y up or down, or after z sideways
  double clickTime = 0;
  glm::vec2 startPosition{0};
};

}  // namespace nibbets
