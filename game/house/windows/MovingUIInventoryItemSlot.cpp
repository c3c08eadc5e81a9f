/*
 * Adds currency handling and placeholder pictures to the generic slot. Automatic filling skips
 * spent entries and takes one unit as the flight begins, giving it back if the flight is stopped.
 * When an item arrives, the placeholder disappears and the item is scaled to fit; clearing the
 * slot brings the placeholder back.
 */
#include "game/house/windows/MovingUIInventoryItemSlot.h"

#include "engine/motion/TweenMaker.h"
#include "game/house/windows/MovingUIInventoryItem.h"

namespace nibbets {

void MovingUIInventoryItemSlot::onStarted() {
  Base::onStarted();
  ShowSpecial(true);
}

// ---- Filling and clearing the slot

void MovingUIInventoryItemSlot::ClearSlot(bool returnedItemMovable) {
  // Must precede the base call, which drops the reference to the entry.
  if (movingUIWindowGeneric && !populatedItem) movingUIWindowGeneric->EndDrag();  // a finger is dragging the item out
  Base::ClearSlot(returnedItemMovable);
  EnableSlotImage(true);
  ShowSpecial(true);
}

bool MovingUIInventoryItemSlot::AutoPopulateSlot(std::function<void(bool)> OnComplete) {
  constexpr float kFlightTime = 0.3f;
  isBeingPopulated = true;
  for (auto& entry : findAll<MovingUIInventoryItem>()) {
    const auto item = entry->ItemData();
    // With either side null, only null matches null.
    const bool fits = item && data ? item->Equals(*data) : item == data;
    if (!fits || !Accepts(item) || entry->IsSpent()) continue;
    populatingUIWindowGeneric = entry;
    entry->startingDragPos = entry->transform->position();
    entry->PopulateSlot(this, kFlightTime, true, [self = Ref<MovingUIInventoryItemSlot>(this), entry, OnComplete](Window::OnPopulateState state) {
      if (self) self->isBeingPopulated = false;
      // Undoes the `Spend` below; a unit that arrives stays spent.
      if (state == Window::OnPopulateState::Stopped && entry) entry->GiveBack();
      if (OnComplete) OnComplete(state == Window::OnPopulateState::Populated);
    });
    entry->Spend();
    return true;
  }
  // Unlike the base class, this version also reports through `OnComplete` that nothing fits.
  if (OnComplete) OnComplete(false);
  isBeingPopulated = false;
  return false;
}

void MovingUIInventoryItemSlot::OnPopulateSlot(Ref<Window> window, std::shared_ptr<InventoryItemData> item, Ref<Transform> uiObject) {
  constexpr float kScaleTime = 0.2f, kCraftedSize = 1.15f;
  const bool isCrafted = data && data->itemType != ItemType::Currency;
  // Equality ignores the key of a hat or drawing, so a slot asking for one hat may receive
  // another. The key is written into the shared `data`, where other holders of the same object see
  // it too.
  if (isCrafted && item) data->key = item->key;  // remembers which drawing or hat was put in
  if (scaleItemOnPopulate) {
    // The scale is wanted size over present size: a crafted item 230 wide in a picture 100 wide
    // gets 115 / 230 = 0.5. A size of 0 is skipped below, as it would divide by zero.
    const auto wanted = image->rect().size() * (isCrafted ? kCraftedSize : 1.0f), size = UiRect::of(uiObject->object)->size();
    if (size.x > 0 && size.y > 0) tween(Ref<SceneObject>(uiObject->object)).scaleTo({wanted / size, 1}, kScaleTime);
  }
  EnableSlotImage(false);
  ShowSpecial(false);
  // Comes last because it raises `onPopulateSlotEvent`, whose handlers then find the key and the
  // pictures up to date.
  Base::OnPopulateSlot(window, item, uiObject);
}

// An item that was dragged out of this slot flies back to the strip.
void MovingUIInventoryItemSlot::onPointerUp(const PointerEvent& event) {
  if (!movingUIWindowGeneric || !WasOwnFinger(event)) return;
  // Kept in a local, because `ClearSlot` empties the member and the entry must still hear of the
  // release.
  const auto entry = movingUIWindowGeneric;
  if (!populatedItem) ClearSlot(false);
  entry->OnDuplicateUp(event, this);
}

void MovingUIInventoryItemSlot::describe(Type<MovingUIInventoryItemSlot>& type) {
  using S = MovingUIInventoryItemSlot;
  type.base<Base>().base<SlotPictures>().field("scaleItemOnPopulate", &S::scaleItemOnPopulate);
}

}  // namespace nibbets
