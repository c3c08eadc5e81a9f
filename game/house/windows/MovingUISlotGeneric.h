#pragma once

#include "engine/draw/Material.h"
#include "engine/ui/Image.h"
#include "game/house/windows/MovingUIWindowGeneric.h"

namespace nibbets {

// A slot of the interface into which the player drops an item. The slot accepts only items that equal its `data`. The item can be
// dragged out again, or used up with `EatItem`.
template <class T>
class MovingUISlotGeneric : public Component, public DragHandler, public PointerDownHandler, public PointerUpHandler {
 public:
  using Window = MovingUIWindowGeneric<T>;

  Event<Ref<MovingUISlotGeneric>, std::shared_ptr<T>> onPopulateSlotEvent;
  bool isBeingPopulated = false;  // an item is flying into the slot

  Ref<UiRect> GetRectTransform() const { return rectTransform; }
  std::shared_ptr<T> GetData() const { return data; }
  Ref<Window> GetMovingUIWindow() const { return movingUIWindowGeneric; }
  Ref<Transform> GetPopulatedItem() const { return populatedItem; }
  void SetPopulatedItem(Ref<Transform> item) { populatedItem = item; }
  bool IsBeingPopulated() const { return isBeingPopulated; }
  bool IsPopulated() const { return isPopulated; }
  void LockSlot(bool locked) { isLocked = locked; }
  bool IsLocked() const { return isLocked; }
  bool Accepts(const std::shared_ptr<T>& item) const { return !isPopulated && !isLocked && (!data || (item && data->Equals(*item))); }

  virtual void ClearSlot(bool returnedItemMovable);
  virtual void EatItem(std::function<void()> onComplete);
  // Lets the first fitting item fly into the slot; returns false when there is none.
  virtual bool AutoPopulateSlot(std::function<void(bool)> OnComplete);
  virtual void OnPopulateSlot(Ref<Window> window, std::shared_ptr<T> item, Ref<Transform> uiObject);
  void Highlight(glm::vec4 color);
  void AnimateHighlight();
  void DisableHighlight();

  void onDrag(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerDown(const PointerEvent& event) override;
  void onStarted() override;
  static void describe(Type<MovingUISlotGeneric>& type);

 protected:
  bool IsOwnFinger(const PointerEvent& event) const;
  bool WasOwnFinger(const PointerEvent& event) const;  // for `onPointerUp`, when `TouchControls` may already have forgotten the finger

  Ref<Window> movingUIWindowGeneric;      // the list entry whose item lies here
  Ref<Window> populatingUIWindowGeneric;  // the list entry whose item is flying here
  std::shared_ptr<T> data;                // what the slot asks for; null: anything
  bool isPopulated = false;
  bool isLocked = false;
  Ref<Transform> populatedItem;
  bool isBeingEaten = false;
  int fingerId = 0;

 private:
  std::shared_ptr<Material> outlineMaterial;
  SoundItem OnSlotPopulatedSound;
  Ref<UiRect> rectTransform;
  Ref<Image> slotImage;
};

}  // namespace nibbets
