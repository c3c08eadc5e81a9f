#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

template <class T>
class MovingUISlotGeneric;

// Lies in a list of the interface until the player drags it into a place that takes it. It moves itself, or stays in the
// list and sends a duplicate. What fits nowhere flies back.
template <class T>
class MovingUIWindowGeneric : public Component, public DragHandler, public PointerDownHandler, public PointerUpHandler {
 public:
  using Slot = MovingUISlotGeneric<T>;
  using Callback = std::function<void()>;
  enum class OnPopulateState { Populated = 0, NotPopulated = 1, Stopped = 2 };
  using PopulateCallback = std::function<void(OnPopulateState)>;

  bool isMovable = true;
  bool returnToOrigin = false;  // the place is filled, and yet it flies back
  bool duplicateDragging = false;
  glm::vec3 startingDragPos{0};  // where it flies back to, in the world

  std::shared_ptr<T> GetData() const { return data; }
  void SetParentRect(Ref<UiRect> rect) { parentRectTransform = rect; }  // above everything that it is dragged over
  bool IsDragging() const { return isDragging; }
  void EndDrag();
  void ReturnWindow(bool movable);  // out of all places
  void DeleteClone(Ref<SceneObject> object);
  void DeleteClones();
  void DestroyAfterReturn() { destroyAfterReturn = true; }
  void StopPopulating();
  virtual void PopulateSlot(Ref<Slot> slot, float speed, bool automaticPopulate, PopulateCallback OnComplete);

  void onDrag(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerDown(const PointerEvent& event) override;
  // The same, for a finger that takes it out of a place.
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
  Ref<UiRect> dragRectTransform;  // its own, or the duplicate's
  Ref<Canvas> canvas;
  bool isDragging = false;
  std::vector<Ref<Slot>> UISlots;
  SoundItem currencyFlyBackSound;
  bool reachedDestination = false;
  Callback OnReturn;
  Ref<SceneObject> clone;
  bool destroyAfterReturn = false;
  std::vector<Ref<SceneObject>> forgottenClones;  // what it left in places
  int fingerId = 0;

 private:
  void BeginDrag(const PointerEvent& event);
  void MakeClone();
  void PutUnderFinger(const PointerEvent& event, float above);
  bool IsOwnFinger(const PointerEvent& event) const;
  bool WasOwnFinger(const PointerEvent& event) const;  // that was lifted: it may be gone already
  Ref<Slot> SlotBelow() const;
  void ReturnToOrigin(Ref<UiRect> rect, Callback onReturned);
  void SettleAtHome(Ref<UiRect> rect, Callback onReturned);
  void FlyInto(Ref<Slot> slot, Ref<UiRect> rect, float speed, std::function<void(bool)> onLanded);
  void CancelFlight();

  Tween moveDescr;
  Ref<Slot> flightTarget;
  float fingerOffset = 0.3f;  // of the screen's height: what is dragged stays visible above the finger
};

}  // namespace nibbets
