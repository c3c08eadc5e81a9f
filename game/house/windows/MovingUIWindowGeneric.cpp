/*
 * Lets the player drag a list entry, or a clone of it, into a slot, and brings it home when no
 * slot takes it. `onPointerDown` picks the object that follows the finger, and `onPointerUp` hands
 * it to `PopulateSlot` or `ReturnToOrigin`. Touches that pull an item out of a slot enter through
 * `OnDuplicateDown` and then take the same path. `isDragging`, `clone` and `dragRectTransform` say
 * what is under way, and `forgottenClones` lists what `ReturnWindow` has to fetch back. The flight
 * into a slot is kept in `moveDescr` and can be cancelled; the flight home is not kept.
 */
#include "game/house/windows/MovingUIWindowGeneric.h"

#include "engine/draw/Camera.h"
#include "engine/input/Screen.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/RectTransformExtensions.h"
#include "game/house/windows/InventoryItemData.h"
#include "game/house/windows/MovingUISlotGeneric.h"

namespace nibbets {

template <class T>
void MovingUIWindowGeneric<T>::onCreated() {
  // Turns the share into a length: 0.3 on a screen 1000 high becomes 300. A second call would
  // multiply it again.
  fingerOffset *= static_cast<float>(Screen::height());
  if (!dragRectTransform) dragRectTransform = UiRect::of(object);
  if (!canvas) canvas = UiRect::of(object)->canvas();
  UISlots = findAll<Slot>();
}

// ---- Dragging

template <class T>
void MovingUIWindowGeneric<T>::PutUnderFinger(const PointerEvent& event, float above) {
  // The place is measured in the canvas but set relative to the dragged object's parent, so the
  // two must share origin and scale.
  const auto place = canvas->transform->toLocal(Camera::main()->screenToWorld({event.position, 0}));
  dragRectTransform->transform->setLocalPosition({place.x, place.y + above, -1});
}

template <class T>
bool MovingUIWindowGeneric<T>::IsOwnFinger(const PointerEvent& event) const {
  return TouchControls::Instance->GetClosestFingerId(event.position) == fingerId;
}

template <class T>
bool MovingUIWindowGeneric<T>::WasOwnFinger(const PointerEvent& event) const {
  return !TouchControls::Instance->activeTouches.contains(fingerId) || IsOwnFinger(event);
}

template <class T>
void MovingUIWindowGeneric<T>::BeginDrag(const PointerEvent& event) {
  fingerId = TouchControls::Instance->GetClosestFingerId(event.position);
  isDragging = true;
  reachedDestination = false;
  originalParent = transform->parent();
}

// The clone is laid exactly over the entry first, so that `startingDragPos` is the entry's place
// in the world, and only then gets the parent for dragged items. `originalParent` is set here too,
// because `PopulateSlot` can call this without a drag.
template <class T>
void MovingUIWindowGeneric<T>::MakeClone() {
  clone = instantiate(Ref<SceneObject>(object));
  destroyNow(Ref<Component>(clone->get<MovingUIWindowGeneric>()));  // the clone is only a picture and must not react to touches
  clone->transform->setParent(transform, false);
  clone->transform->setLocalPosition(glm::vec3(0));
  dragRectTransform = UiRect::of(clone.get());
  originalParent = transform->parent();
  startingDragPos = clone->transform->position();
  clone->transform->setParent(parentRectTransform->transform);
  if (const auto image = clone->get<Image>()) {
    image->setMaterial(nullptr);
    image->setColour(glm::vec4(1));
  }
}

template <class T>
void MovingUIWindowGeneric<T>::onPointerDown(const PointerEvent& event) {
  if (!CanStartDrag()) return;
  BeginDrag(event);
  if (duplicateDragging) {
    MakeClone();
  } else {
    dragRectTransform = UiRect::of(object);
    startingDragPos = transform->position();
    transform->setParent(parentRectTransform->transform);
  }
  // Moves whatever `dragRectTransform` names, so both branches set it first. The offset above the
  // finger starts with the first `onDrag`.
  PutUnderFinger(event, 0);
}

template <class T>
void MovingUIWindowGeneric<T>::onDrag(const PointerEvent& event) {
  if (!isDragging) return;
  if (!isMovable) {
    if (duplicateDragging && clone) EndDrag();
  } else if (IsOwnFinger(event)) {
    PutUnderFinger(event, fingerOffset);
  } else {
    Log::info("atmetam drag with " + std::to_string(fingerId) + " finger");
  }
}

// Returns the first free slot in list order that overlaps the dragged object, which need not be
// the nearest one.
template <class T>
Ref<MovingUISlotGeneric<T>> MovingUIWindowGeneric<T>::SlotBelow() const {
  for (auto& slot : UISlots)
    if (slot && slot->GetRectTransform() && !slot->IsPopulated() && RectTransformExtensions::Overlaps(*slot->GetRectTransform(), *dragRectTransform))
      return slot;
  return {};
}

template <class T>
void MovingUIWindowGeneric<T>::onPointerUp(const PointerEvent& event) {
  constexpr float kDropTime = 0.05f;
  if (!isDragging) return;
  if (!isMovable) {
    if (duplicateDragging && clone) EndDrag();
    return;
  }
  if (!WasOwnFinger(event)) return;
  const auto slot = SlotBelow();
  reachedDestination = static_cast<bool>(slot);
  if (slot) {
    // Cleared first, because `PopulateSlot` answers `Stopped` while a drag is going on.
    isDragging = false;
    PopulateSlot(slot, kDropTime, false, {});
    return;
  }
  const auto dragged = dragRectTransform;
  // `isDragging` stays true until the item is home, so `CanStartDrag` refuses a new touch during
  // this flight.
  ReturnToOrigin(dragged, [this, dragged] {
    isDragging = false;
    if (dragged) dragged->transform->moveToBack();
    if (destroyAfterReturn) destroy(Ref<SceneObject>(object));
  });
}

// Unlike a release beside all slots, this ends the drag at once and not on arrival. A clone on its
// way home still blocks the next drag through `CanStartDrag`.
template <class T>
void MovingUIWindowGeneric<T>::EndDrag() {
  if (!isDragging) return;
  const auto dragged = dragRectTransform;
  ReturnToOrigin(dragged, [dragged] {
    if (dragged) dragged->transform->moveToBack();
  });
  isDragging = false;
}

// ---- Dragging the item out of a slot again

template <class T>
void MovingUIWindowGeneric<T>::OnDuplicateDown(const PointerEvent& event, Ref<Slot> slot) {
  if (!CanStartDrag()) return;
  BeginDrag(event);
  // The entry's place and not the slot's, so an item that is dropped beside all slots goes back to
  // the list.
  startingDragPos = transform->position();
  const auto item = slot->GetPopulatedItem();
  clone = item->object;
  dragRectTransform = UiRect::of(clone.get());
  item->setParent(parentRectTransform->transform);
  PutUnderFinger(event, 0);
  slot->SetPopulatedItem({});
}

template <class T>
void MovingUIWindowGeneric<T>::OnDuplicateDrag(const PointerEvent& event, Ref<Slot>) {
  onDrag(event);
}

template <class T>
void MovingUIWindowGeneric<T>::OnDuplicateUp(const PointerEvent& event, Ref<Slot>) {
  onPointerUp(event);
}

// ---- Into a slot

template <class T>
void MovingUIWindowGeneric<T>::PopulateSlot(Ref<Slot> slot, float speed, bool automaticPopulate, PopulateCallback OnComplete) {
  const auto report = [OnComplete = std::move(OnComplete)](OnPopulateState state) {
    if (OnComplete) OnComplete(state);
  };
  if (!isMovable || isDragging) return report(OnPopulateState::Stopped);
  if (!slot->Accepts(data)) {
    // With no clone out, nothing has left the list, so an empty rect is passed and
    // `ReturnToOrigin` reports at once without a flight.
    const bool isAtHome = duplicateDragging && !clone;
    return ReturnToOrigin(isAtHome ? Ref<UiRect>() : dragRectTransform, [report] { report(OnPopulateState::NotPopulated); });
  }
  if (returnToOrigin) {
    // The slot is filled while the item is only setting off for home; `Populated` is reported when
    // it arrives.
    const auto dragged = std::exchange(dragRectTransform, {});
    ReturnToOrigin(dragged, [report] { report(OnPopulateState::Populated); });
    slot->OnPopulateSlot(this, data, dragged->transform);
    dragged->transform->moveToBack();
    return;
  }
  if (duplicateDragging && (!clone || automaticPopulate)) MakeClone();
  if (!duplicateDragging) dragRectTransform = UiRect::of(object);
  const Ref<SceneObject> moved = duplicateDragging ? clone : Ref<SceneObject>(object);
  // Listed before the flight, so that `ReturnWindow` also finds an item that is still in the air.
  forgottenClones.push_back(moved);
  FlyInto(slot, UiRect::of(moved.get()), speed, [this, report](bool landed) {
    // An entry that moved itself is locked from here on, and `ReturnWindow` can free it. A cloning
    // entry can be dragged again as soon as `clone` is empty.
    if (!duplicateDragging) isMovable = false;
    dragRectTransform = {};
    clone = {};
    report(landed ? OnPopulateState::Populated : OnPopulateState::NotPopulated);
  });
}

// Touches on the house are disabled until the item has landed.
template <class T>
void MovingUIWindowGeneric<T>::FlyInto(Ref<Slot> slot, Ref<UiRect> rect, float speed, std::function<void(bool)> onLanded) {
  TouchControls::Instance->EnableTouches(false);
  slot->isBeingPopulated = true;
  flightTarget = slot;
  const auto place = slot->transform->position();
  moveDescr = tween(rect)
                  .moveTo({place.x, place.y, 0}, speed)
                  .ease(Ease::InOutSine)
                  .onComplete([this, self = Ref<MovingUIWindowGeneric>(this), slot, rect, onLanded = std::move(onLanded)] {
                    // Comes before the check of `self`, because touches would stay disabled if the
                    // entry were destroyed during the flight.
                    TouchControls::Instance->EnableTouches(true);
                    if (!self) return;
                    if (!slot) return ReturnToOrigin(rect, [onLanded] { onLanded(false); });
                    rect->transform->setPosition(slot->transform->position());
                    rect->transform->setParent(slot->transform);
                    slot->OnPopulateSlot(this, data, rect->transform);
                    slot->isBeingPopulated = false;
                    rect->transform->moveToBack();
                    onLanded(true);
                  });
}

// Takes back both locks of `FlyInto`, on touches and on the slot. `flightTarget` keeps its value
// after a landing, so callers first check that `moveDescr` is running.
template <class T>
void MovingUIWindowGeneric<T>::CancelFlight() {
  moveDescr.cancel();
  TouchControls::Instance->EnableTouches(true);
  if (flightTarget) flightTarget->isBeingPopulated = false;
}

template <class T>
void MovingUIWindowGeneric<T>::StopPopulating() {
  if (!moveDescr.isRunning()) return;
  CancelFlight();
  // Done while `dragRectTransform` still names the item; left in the list, it would be fetched a
  // second time by `ReturnWindow`.
  if (dragRectTransform) std::erase(forgottenClones, Ref<SceneObject>(dragRectTransform->object));
  ReturnToOrigin(std::exchange(dragRectTransform, {}), {});
}

// ---- Back to the list

template <class T>
void MovingUIWindowGeneric<T>::ReturnToOrigin(Ref<UiRect> rect, Callback onReturned) {
  constexpr float kFlightTime = 0.3f;
  if (!rect) {
    if (onReturned) onReturned();
    return;
  }
  rect->transform->setParent(parentRectTransform->transform);
  SoundManager::Play(&currencyFlyBackSound);
  // A clone flies to where the entry's parent is now, even if that has moved since the drag began.
  // The entry itself flies to where it was picked up.
  const auto home = duplicateDragging && originalParent ? originalParent->position() : startingDragPos;
  tween(rect)
      .moveTo(home, kFlightTime)
      .ease(Ease::InOutSine)
      .onComplete([this, self = Ref<MovingUIWindowGeneric>(this), rect, onReturned = std::move(onReturned)] {
        if (self) SettleAtHome(rect, onReturned);
      });
}

template <class T>
void MovingUIWindowGeneric<T>::SettleAtHome(Ref<UiRect> rect, Callback onReturned) {
  constexpr float kShrinkTime = 0.1f;
  constexpr glm::vec3 kHome{0, 4, 0};
  const auto finish = [this, onReturned = std::move(onReturned)] {
    if (onReturned) onReturned();
    if (OnReturn) OnReturn();
  };
  if (duplicateDragging) {
    destroy(Ref<SceneObject>(rect->object));
    clone = {};
    return finish();
  }
  // The entry shrinks to nothing before it changes its parent, so its jump into the list is not
  // seen, and then gets its full size back.
  tween(rect).scaleTo(0, kShrinkTime).ease(Ease::InExpo).onComplete([this, self = Ref<MovingUIWindowGeneric>(this), rect, finish] {
    if (!self) return;
    transform->setParent(originalParent);
    rect->transform->setLocalPosition(kHome);
    rect->transform->setLocalScale(1);
    clone = {};
    if (destroyAfterReturn) destroy(Ref<SceneObject>(rect->object));
    finish();
  });
}

template <class T>
void MovingUIWindowGeneric<T>::ReturnWindow(bool movable) {
  if (moveDescr.isRunning()) {
    CancelFlight();
    // The flying item is already in `forgottenClones`. If it were still named here, an entry that
    // flies itself would be skipped by both checks below and never sent back.
    dragRectTransform = {};
  }
  const auto free = [this, movable] { isMovable = movable; };
  const auto dragged = dragRectTransform;
  const auto left = std::exchange(forgottenClones, {});
  if (dragged && dragged->object != object) ReturnToOrigin(dragged, free);
  // In this loop `object` is the stored item and hides the member of that name, which the line
  // above uses. The dragged item is skipped because it is already on its way.
  for (auto& object : left)
    if (object && !(dragged && dragged->object == object.get())) ReturnToOrigin(UiRect::of(object.get()), free);
}

template <class T>
void MovingUIWindowGeneric<T>::DeleteClone(Ref<SceneObject> object) {
  std::erase(forgottenClones, object);
  destroy(object);
}

template <class T>
void MovingUIWindowGeneric<T>::DeleteClones() {
  for (auto& object : std::exchange(forgottenClones, {}))
    if (object) destroy(object);
}

template <class T>
void MovingUIWindowGeneric<T>::describe(Type<MovingUIWindowGeneric>& type) {
  using W = MovingUIWindowGeneric;
  type.field("isMovable", &W::isMovable).field("returnToOrigin", &W::returnToOrigin).field("duplicateDragging", &W::duplicateDragging);
  type.field("canvas", &W::canvas).field("parentRectTransform", &W::parentRectTransform).field("fingerOffset", &W::fingerOffset);
  type.field("currencyFlyBackSound", &W::currencyFlyBackSound);
}

// The methods are defined in this source file and not in the header, so each further `T` needs its
// own line here to link.
template class MovingUIWindowGeneric<InventoryItemData>;

}  // namespace nibbets
