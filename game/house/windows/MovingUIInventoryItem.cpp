/*
 * Decides for each touch on the strip whether it scrolls or pulls the thing out, and keeps the
 * currency in step with that. `onPointerDown` records place and time, `onDrag` asks `Decide` until
 * `dragState` is settled, and from then on passes the movement to the scroll view or to the base
 * class. `StartItemDrag` takes one unit as the drag begins, and `OnReturn` gives it back. Drags
 * out of a filled slot arrive through the `OnDuplicate` methods and join the same path.
 */
#include "game/house/windows/MovingUIInventoryItem.h"

#include <algorithm>

#include "engine/input/Screen.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/windows/MovingUIInventoryItemSlot.h"

namespace nibbets {

void MovingUIInventoryItem::onCreated() {
  Base::onCreated();
  FindSlots();
  // Balances the `Spend` in `StartItemDrag`; without it, a returned unit would stay lost.
  OnReturn = [this] { GiveBack(); };
}

void MovingUIInventoryItem::FindSlots() {
  // Emptied first, so that a repeated search does not list a slot twice.
  UISlots.clear();
  for (auto& slot : findAll<MovingUIInventoryItemSlot>()) UISlots.push_back(slot);
}

bool MovingUIInventoryItem::AreClonesActive() const {
  return std::any_of(forgottenClones.begin(), forgottenClones.end(), [](auto& object) { return static_cast<bool>(object); });
}

// Flies the thing into `slot` without a finger. `OnComplete` gets false at once if the slot
// refuses, and otherwise true only if the flight ends as `Populated`. The amount of a currency is
// not changed here.
void MovingUIInventoryItem::PopulateSlotAuto(Ref<MovingUIInventoryItemSlot> slot, std::function<void(bool)> OnComplete) {
  constexpr float kFlightTime = 0.3f;
  if (!slot->Accepts(data)) {
    if (OnComplete) OnComplete(false);
    return;
  }
  // Without a duplicate the entry itself flies, so its parent and position are noted before it
  // moves to the other parent.
  if (!duplicateDragging) {
    originalParent = transform->parent();
    startingDragPos = transform->position();
    transform->setParent(parentRectTransform->transform);
  }
  isDragging = false;
  PopulateSlot(slot, kFlightTime, true, [OnComplete = std::move(OnComplete)](OnPopulateState state) {
    if (OnComplete) OnComplete(state == OnPopulateState::Populated);
  });
}

// ---- Units of a currency

bool MovingUIInventoryItem::IsSpent() const { return IsCurrency() && CurrencyManager::Instance->GetCurrencyAmount(data->key) <= 0; }

// Does nothing for drawings and hats, so `Spend` may be called for any kind of item.
void MovingUIInventoryItem::ChangeUnits(int amount) {
  if (IsCurrency()) CurrencyManager::Instance->ChangeCurrency(data->key, amount, false);
}

void MovingUIInventoryItem::GiveBack() {
  if (!IsCurrency()) return;
  SoundManager::Play(&currencyBackSound);
  ChangeUnits(1);
}

// ---- Touches, of which only those of the first finger count

bool MovingUIInventoryItem::StartItemDrag(const PointerEvent& event) {
  // True here does not mean that a drag began; `dragState` tells that. False is kept for a spent
  // currency.
  if (!CanStartDrag()) return true;
  if (IsSpent()) return false;
  Base::onPointerDown(event);
  dragState = DragStates::DRAGGING_ITEM;
  SoundManager::Play(&pickSound);
  // Comes after the check of `IsSpent`: with one unit left the drag starts and the amount falls to
  // 0, so the next attempt is refused.
  Spend();
  return true;
}

void MovingUIInventoryItem::onPointerDown(const PointerEvent& event) {
  if (event.pointer > 0) return;
  dragState = DragStates::NONE;
  startPosition = event.position;
  clickTime = Time::game();
  // An available item stays undecided until the finger moves, unless it is highlighted. A spent
  // one can only scroll the strip.
  if (data && !IsSpent()) {
    if (highlighted) StartItemDrag(event);
  } else if (scrollRect) {
    scrollRect->onBeginDrag(event);
    dragState = DragStates::DRAGGING_SCROLL;
  }
}

void MovingUIInventoryItem::Decide(const PointerEvent& event) {
  // Detects a rest between two movements. After a touch at 10.0 s, a movement at 10.1 restarts the
  // wait, and the next at 10.35 comes 0.25 s later, which is enough to pull the item out.
  if (Time::game() - clickTime < holdThreshold)
    clickTime = Time::game();  // each movement starts the waiting time anew
  else if (!StartItemDrag(event))
    return;
  const auto moved = glm::abs(event.position - startPosition) * Screen::fingerWay(1);
  if (dragState != DragStates::NONE) return;
  // Distances count from the first touch. With the default limits, 20 sideways and 40 up pulls the
  // item out, 40 and 10 scrolls, and 65 and 40 fits neither, so the next movement decides. At 40
  // and 30 both would fit, and the item wins because it is tested first.
  if (moved.x <= dragItemThreshold.x && moved.y >= dragItemThreshold.y) {
    StartItemDrag(event);
  } else if (((moved.x >= dragScrollThreshold.x && moved.y <= dragScrollThreshold.y) || moved.x >= dragScrollThreshold.z) && scrollRect) {
    scrollRect->onBeginDrag(event);
    dragState = DragStates::DRAGGING_SCROLL;
  }
}

void MovingUIInventoryItem::onDrag(const PointerEvent& event) {
  if (event.pointer > 0 || !data) return;
  // The event that settles the state is also passed on below, so its movement is not lost.
  if (dragState == DragStates::NONE) Decide(event);
  if (dragState == DragStates::DRAGGING_ITEM) Base::onDrag(event);
  if (dragState == DragStates::DRAGGING_SCROLL && scrollRect) scrollRect->onDrag(event);
}

void MovingUIInventoryItem::onPointerUp(const PointerEvent& event) {
  if (event.pointer > 0) return;
  // Cleared before the handlers run, so that whatever they trigger finds no drag in progress.
  const auto state = std::exchange(dragState, DragStates::NONE);
  if (state == DragStates::DRAGGING_SCROLL && scrollRect) scrollRect->onEndDrag(event);
  if (state == DragStates::DRAGGING_ITEM) Base::onPointerUp(event);
}

// Starts a drag out of a slot. Nothing is spent, because the unit was already taken on its way
// into the slot. Setting `dragState` here makes `onDrag` skip `Decide`.
void MovingUIInventoryItem::OnDuplicateDown(const PointerEvent& event, Ref<Slot> slot) {
  if (!CanStartDrag()) return;
  Base::OnDuplicateDown(event, slot);
  dragState = DragStates::DRAGGING_ITEM;
  if (const auto place = slot.as<MovingUIInventoryItemSlot>()) place->EnableSlotImage(true);
}

void MovingUIInventoryItem::OnDuplicateDrag(const PointerEvent& event, Ref<Slot>) { onDrag(event); }
void MovingUIInventoryItem::OnDuplicateUp(const PointerEvent& event, Ref<Slot>) { onPointerUp(event); }

void MovingUIInventoryItem::describe(Type<MovingUIInventoryItem>& type) {
  using M = MovingUIInventoryItem;
  type.base<Base>().field("scrollRect", &M::scrollRect).field("inventoryItemUI", &M::inventoryItemUI).field("highlighted", &M::highlighted);
  type.field("pickSound", &M::pickSound).field("currencyBackSound", &M::currencyBackSound);
  type.field("dragItemThreshold", &M::dragItemThreshold).field("dragScrollThreshold", &M::dragScrollThreshold);
}

}  // namespace nibbets
