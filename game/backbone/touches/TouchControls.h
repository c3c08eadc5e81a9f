/*
 * Holds the state that all touch handling shares: the records by finger number, the controller in
 * use and the switch for touches. Without a controller, records are still kept and events still
 * raised. `touchesEnabled_` stops `onFrame` as a whole, while `canMoveCamera` is a flag that this
 * class sets but does not read.
 */
#pragma once

#include <map>
#include <memory>

#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets {

// Passes the player's touches on to the game: keeps a record of each finger and calls the touch handler of the scene.
// Without fingers, the mouse counts as finger 99.
class TouchControls : public Component {
 public:
  static inline Single<TouchControls> Instance;
  static inline Static<bool> canMoveCamera{true};
  // Compared with the result of `DragThresholdCalcs`, so it is measured in the same way as
  // `Screen::fingerWay`.
  static constexpr float DRAG_THRESHOLD = 10;
  static constexpr int MOUSE_FINGER = 99;

  using TouchRecord = std::shared_ptr<TouchInput>;
  std::map<int, TouchRecord> activeTouches;

  // The end is also raised for a cancelled touch, but not for one that `ForgetTouches` drops.
  Event<Ref<TouchInput>> TouchBeganEvent, TouchMovedEvent, TouchEndedEvent;

  void SetInterface(std::shared_ptr<ISceneTouchController> touchController);
  void EnableTouches(bool enable);
  bool touchesEnabled() const { return touchesEnabled_; }
  void ToggleCameraDrag(bool enabled);
  void CancelAllTouches();
  void ClearAllTouches(const std::string& scene = "");
  void AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject);
  void ChangeTouchToCameraScroll(TouchInput& touchInput);

  Ref<TouchInput> GetClosestTouch(glm::vec2 screenPos) const;
  int GetClosestFingerId(glm::vec2 screenPos) const;
  bool IsDragging() const;
  bool IsDraggingObject(Ref<IDraggable> draggableObject) const;

  void onCreated() override;
  void onEnabled() override;
  void onStarted() override;
  void onFrame() override;
  void onDisabled() override;
  static void describe(Type<TouchControls>& type);

 private:
  void UpdateFinger(const Touch& touch);
  void UpdateMouse();
  void Begin(const Touch& touch);
  void Continue(const TouchRecord& record, const Touch& touch);
  void End(const TouchRecord& record);
  void Cancel(const TouchRecord& record);
  void CancelLostTouches();
  void Forget(const TouchRecord& record);
  void ForgetTouches();

  std::shared_ptr<ISceneTouchController> activeTouchController;
  // May outlive its entry in `activeTouches`, so finger 99 is looked up there before use.
  TouchRecord mouseTouchInput;
  bool touchesEnabled_ = true;
  bool started_ = false;
};

}  // namespace nibbets
