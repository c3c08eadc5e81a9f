#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

template <class T>
class MovingUISlotGeneric;

// An entry in a list of the interface, which the player can drag into a slot. With `duplicateDragging` the entry stays in the
// list, and a clone is dragged instead. An item that is dropped beside all slots flies back.
template <class T>
class MovingUIWindowGeneric : public Component, public DragHandler, public PointerDownHandler, public PointerUpHandler {
 public:
  using Slot = MovingUISlotGeneric<T>;
  using Callback = std::function<void()>;
  enum class OnPopulateState { Populated = 0, NotPopulated = 1, Stopped = 2 };
  using PopulateCallback = std::function<void(OnPopulateState)>;

  bool isMovable = true;
  bool returnToOrigin = false;  // the item fills the slot, but flies back all the same
  bool duplicateDragging = false;
  glm::vec3 startingDragPos{0};  // in the world; the item flies back to this place

  std::shared_ptr<T> GetData() const { return data; }
  void SetParentRect(Ref<UiRect> rect) { parentRectTransform = rect; }  // the parent of dragged items, which has to be drawn over all slots
  bool IsDragging() const { return isDragging; }
  void EndDrag();
  void ReturnWindow(bool movable);  // brings the items back from all slots
  void DeleteClone(Ref<SceneObject> object);
  void DeleteClones();
  void DestroyAfterReturn() { destroyAfterReturn = true; }
  void StopPopulating();
  virtual void PopulateSlot(Ref<Slot> slot, float speed, bool automaticPopulate, PopulateCallback OnComplete);

  void onDrag(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerDown(const PointerEvent& event) override;
  // `slot` passes on the touches that drag the item out of it.
  virtual void OnDuplicateDrag(const PointerEvent& event, Ref<Slot> slot);
  virtual void OnDuplicateUp(const PointerEvent& event, Ref<Slot> slot);
  virtual void OnDuplicateDown(const PointerEvent& event, Ref<Slot> slot);

  void onCreated() override;
  static void describe(Type<MovingUIWindowGeneric>& type);

 protected:
  bool CanStartDrag() const { return isMovable && !isDragging && !(duplicateDragging && clone); }

  std::shared_ptr<T> data;
  Ref<UiRect> parentRectTransform;
  Ref<Transform> originalParent;
  Ref<UiRect> dragRectTransform;  // of the dragged object: this entry or its clone
  Ref<Canvas> canvas;
  bool isDragging = false;
  std::vector<Ref<Slot>> UISlots;
  SoundItem currencyFlyBackSound;
  bool reachedDestination = false;
  Callback OnReturn;
  Ref<SceneObject> clone;
  bool destroyAfterReturn = false;
  std::vector<Ref<SceneObject>> forgottenClones;  // the items that were put into slots
  int fingerId = 0;

 private:
  void BeginDrag(const PointerEvent& event);
  void MakeClone();
  void PutUnderFinger(const PointerEvent& event, float above);
  bool IsOwnFinger(const PointerEvent& event) const;
  bool WasOwnFinger(const PointerEvent& event) const;  // for `onPointerUp`, when `TouchControls` may already have forgotten the finger
  Ref<Slot> SlotBelow() const;
  void ReturnToOrigin(Ref<UiRect> rect, Callback onReturned);
  void SettleAtHome(Ref<UiRect> rect, Callback onReturned);
  void FlyInto(Ref<Slot> slot, Ref<UiRect> rect, float speed, std::function<void(bool)> onLanded);
  void CancelFlight();

  Tween moveDescr;
  Ref<Slot> flightTarget;
  float fingerOffset = 0.3f;  // share of the screen's height by which dragged items are shown above the finger, to stay visible
};

}  // namespace nibbets
