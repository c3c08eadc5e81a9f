/*
 * Holds the state of a slot from the approach of an item until it is returned or eaten.
 * `AutoPopulateSlot` sends a fitting entry on its way, `OnPopulateSlot` records its arrival, and
 * `ClearSlot` or `EatItem` empties the slot again. The item is only a visible object; the list
 * entry in `movingUIWindowGeneric` owns the drag, so the slot forwards pointer events to it.
 * `fingerId` ties such a drag to the finger that began it.
 */
#include "game/house/windows/MovingUISlotGeneric.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/windows/InventoryItemData.h"

namespace nibbets {

template <class T>
void MovingUISlotGeneric<T>::onStarted() {
  rectTransform = UiRect::of(object);
  slotImage = object->get<Image>();
}

// Turns an approaching item into a lying one. All fields are set before the event is raised, so
// its handlers can already query or clear the slot.
template <class T>
void MovingUISlotGeneric<T>::OnPopulateSlot(Ref<Window> window, std::shared_ptr<T> item, Ref<Transform> uiObject) {
  movingUIWindowGeneric = window;
  populatingUIWindowGeneric = {};
  populatedItem = uiObject;
  isPopulated = true;
  if (const auto image = uiObject->object->get<Image>()) image->receivesHits = false;  // so that touches reach the slot below the item
  SoundManager::Play(&OnSlotPopulatedSound);
  onPopulateSlotEvent(Ref<MovingUISlotGeneric>(this), item);
}

template <class T>
void MovingUISlotGeneric<T>::ClearSlot(bool returnedItemMovable) {
  // During the bite the tween of `EatItem` does the clearing; returning the item now would take
  // away the object being shrunk.
  if (isBeingEaten) return;
  const auto owner = movingUIWindowGeneric;
  // Sends the item home only if it really lies here and its entry is not already returning it.
  if (owner && !owner->returnToOrigin && !isBeingPopulated && isPopulated && populatedItem) owner->ReturnWindow(returnedItemMovable);
  // Emptied before `StopPopulating`, so that whatever this call triggers finds no item on its way.
  const auto coming = std::exchange(populatingUIWindowGeneric, {});
  if (coming) coming->StopPopulating();
  movingUIWindowGeneric = {};
  populatedItem = {};
  isPopulated = false;
  LockSlot(false);
}

// Shrinks the item to nothing, deletes it and frees the slot. On an empty slot it returns at once
// and `onComplete` is not called.
template <class T>
void MovingUISlotGeneric<T>::EatItem(std::function<void()> onComplete) {
  constexpr float kBite = 0.1f;
  if (!movingUIWindowGeneric || !populatedItem) return;
  isBeingEaten = true;
  tween(Ref<SceneObject>(populatedItem->object))
      .scaleTo(0, kBite)
      .ease(Ease::InSine)
      .onComplete([this, self = Ref<MovingUISlotGeneric>(this), onComplete = std::move(onComplete)] {
        // The slot may be destroyed within the 0.1 s of the tween, and its members must not be
        // touched then.
        if (!self) return;
        // Needs both references, so it comes before they are cleared.
        if (movingUIWindowGeneric && populatedItem) movingUIWindowGeneric->DeleteClone(populatedItem->object);
        movingUIWindowGeneric = populatingUIWindowGeneric = {};
        populatedItem = {};
        isPopulated = isBeingEaten = false;
        LockSlot(false);
        // Runs last, when the slot is empty and unlocked, so the callback may fill it again.
        if (onComplete) onComplete();
      });
}

// True means that a flight has begun, not that the item has arrived; the arrival is reported
// through `OnComplete`. When nothing fits, only the return value tells so. `isBeingPopulated`
// stays set until the flight reports its end.
template <class T>
bool MovingUISlotGeneric<T>::AutoPopulateSlot(std::function<void(bool)> OnComplete) {
  constexpr float kFlightTime = 0.3f;
  isBeingPopulated = true;
  for (auto& window : findAll<Window>()) {
    const auto item = window->GetData();
    const bool fits = item && data ? item->Equals(*data) : item == data;
    if (!fits || !Accepts(item)) continue;
    populatingUIWindowGeneric = window;
    window->startingDragPos = window->transform->position();
    window->PopulateSlot(this, kFlightTime, true, [self = Ref<MovingUISlotGeneric>(this), OnComplete](typename Window::OnPopulateState state) {
      if (self) self->isBeingPopulated = false;
      if (OnComplete) OnComplete(state == Window::OnPopulateState::Populated);
    });
    return true;
  }
  isBeingPopulated = false;
  return false;
}

// ---- Dragging the item out again

template <class T>
bool MovingUISlotGeneric<T>::IsOwnFinger(const PointerEvent& event) const {
  // Compares by position, since `fingerId` is the identifier that `TouchControls` gave to the
  // closest finger and not `event.pointer`.
  return TouchControls::Instance->GetClosestFingerId(event.position) == fingerId;
}

template <class T>
bool MovingUISlotGeneric<T>::WasOwnFinger(const PointerEvent& event) const {
  return !TouchControls::Instance->activeTouches.contains(fingerId) || IsOwnFinger(event);
}

template <class T>
void MovingUISlotGeneric<T>::onPointerDown(const PointerEvent& event) {
  // An empty slot ignores the press and keeps the old `fingerId`.
  if (!movingUIWindowGeneric || !populatedItem) return;
  movingUIWindowGeneric->OnDuplicateDown(event, this);
  fingerId = TouchControls::Instance->GetClosestFingerId(event.position);
}

template <class T>
void MovingUISlotGeneric<T>::onDrag(const PointerEvent& event) {
  if (!movingUIWindowGeneric) return;
  // A second finger on the slot is logged and dropped, so it cannot pull the item away from the
  // first.
  if (!IsOwnFinger(event)) return Log::info("atmetam drag with " + std::to_string(fingerId) + " finger");
  movingUIWindowGeneric->OnDuplicateDrag(event, this);
}

template <class T>
void MovingUISlotGeneric<T>::onPointerUp(const PointerEvent& event) {
  if (movingUIWindowGeneric && WasOwnFinger(event)) movingUIWindowGeneric->OnDuplicateUp(event, this);
}

// ---- Highlighted outline

template <class T>
void MovingUISlotGeneric<T>::Highlight(glm::vec4 color) {
  constexpr float kWidth = 0.08f;
  if (!outlineMaterial || !slotImage) return;
  // Works on a copy, so that colour and width do not change for other users of the same material.
  const auto outline = outlineMaterial->copy();
  outline->setNumbers("_OutlineColor", color);
  outline->setNumber("_OutlineSize", kWidth);
  slotImage->setMaterial(outline);
}

// Varies the outline width of the present material between 0.01 and 0.08. Call `Highlight` first,
// since an image without a material is left alone.
template <class T>
void MovingUISlotGeneric<T>::AnimateHighlight() {
  const auto outline = slotImage ? slotImage->material() : nullptr;
  if (outline)
    tween(object).value(0.01f, 0.08f, 1, [outline](float width) { outline->setNumber("_OutlineSize", width); }).ease(Ease::InOutSine).thereAndBack();
}

template <class T>
void MovingUISlotGeneric<T>::DisableHighlight() {
  if (slotImage) slotImage->setMaterial(nullptr);
}

template <class T>
void MovingUISlotGeneric<T>::describe(Type<MovingUISlotGeneric>& type) {
  type.field("outlineMaterial", &MovingUISlotGeneric::outlineMaterial).field("OnSlotPopulatedSound", &MovingUISlotGeneric::OnSlotPopulatedSound);
}

// The method bodies stand in this source file, so other files can link only against the types
// instantiated here. A slot for another type needs its own line.
template class MovingUISlotGeneric<InventoryItemData>;

}  // namespace nibbets
