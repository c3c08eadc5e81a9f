/*
 * Turns the fingers of each frame, or the mouse when there are none, into records in
 * `activeTouches`, and reports their course to the scene's controller and to the event listeners.
 * `onFrame` first cancels records whose finger is gone, then `UpdateFinger` leads each finger to
 * `Begin`, `Continue`, `End` or `Cancel`. Handlers may change the map or switch touches off in the
 * middle of this, so the code works on shared pointers and copies while it calls them.
 */
#include "game/backbone/touches/TouchControls.h"

#include "engine/scene/Scenes.h"

namespace nibbets {

void TouchControls::describe(Type<TouchControls>& type) { type.order(Hook::Frame, -1000); }

void TouchControls::onCreated() { Instance.claim(this, Duplicate::RemoveComponent); }
void TouchControls::onEnabled() { Scenes::unloaded.add(this, &TouchControls::ClearAllTouches); }
void TouchControls::onStarted() { started_ = true; }
void TouchControls::onDisabled() { Scenes::unloaded.remove(this, &TouchControls::ClearAllTouches); }

void TouchControls::SetInterface(std::shared_ptr<ISceneTouchController> touchController) {
  // The old controller is not told. A finger that is still down begins anew in `UpdateFinger`, so
  // the new controller gets its own `TouchBegin`.
  if (started_) ForgetTouches();
  activeTouchController = std::move(touchController);
}

void TouchControls::EnableTouches(bool enable) {
  // Runs before the flag changes, so handlers called from here still see touches as enabled.
  if (!enable) CancelAllTouches();
  if (enable && !touchesEnabled_) Input::noteChange();
  touchesEnabled_ = enable;
  Log::info(std::string("TOUCHCONTROLS - Touches ") + (enable ? "enabled" : "disabled") + ".");
}

void TouchControls::ToggleCameraDrag(bool enabled) {
  if (!enabled) {
    // A copy, because the erase below and the handlers can change the map during the loop.
    const auto touches = activeTouches;
    for (auto& [finger, record] : touches) {
      if (record->type != TouchInput::TOUCH_TYPE::CAMERA_SCROLL) continue;
      // A record that is already over is being ended further up the call chain and must not be
      // ended twice.
      if (std::exchange(record->isOver, true)) continue;
      if (activeTouchController) activeTouchController->TouchEnd(*record);
      activeTouches.erase(finger);
    }
  }
  canMoveCamera = enabled;
}

// Calls the controller only for fingers that the input still lists; `ForgetTouches` drops the
// other records without a call.
void TouchControls::CancelAllTouches() {
  const auto fingers = Input::touches();
  for (auto& touch : fingers) {
    const auto found = activeTouches.find(touch.finger);
    if (found == activeTouches.end()) continue;
    Cancel(TouchRecord(found->second));
  }
  ForgetTouches();
}

// After a scene change, also drops the touch handler of the old scene, which would use destroyed objects until the new
// scene sets its own.
void TouchControls::ClearAllTouches(const std::string& scene) {
  ForgetTouches();
  if (!scene.empty()) activeTouchController = nullptr;
  Log::info("TOUCHCONTROLS - Touches cleared.");
}

void TouchControls::ForgetTouches() {
  activeTouches.clear();
  Input::noteChange();
}

void TouchControls::AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) {
  if (activeTouchController) activeTouchController->AssignDragObjectToTouch(touchInput, dragObject);
}

void TouchControls::ChangeTouchToCameraScroll(TouchInput& touchInput) {
  // Set before the controller is asked, so that `ToggleCameraDrag(false)` finds this touch as a
  // scroll.
  touchInput.type = TouchInput::TOUCH_TYPE::CAMERA_SCROLL;
  if (activeTouchController) activeTouchController->ChangeTouchToCameraScroll(touchInput);
}

Ref<TouchInput> TouchControls::GetClosestTouch(glm::vec2 screenPos) const {
  Ref<TouchInput> closest;
  float least = std::numeric_limits<float>::max();
  for (auto& [finger, record] : activeTouches) {
    const float distance = glm::distance(record->touch.position, screenPos);
    // Of two equally close fingers the lower number wins, because the map is sorted by finger.
    // Without touches the result stays null.
    if (distance >= least) continue;
    least = distance;
    closest = record.get();
  }
  return closest;
}

int TouchControls::GetClosestFingerId(glm::vec2 screenPos) const {
  const auto touch = GetClosestTouch(screenPos);
  return touch ? touch->touch.finger : -1;
}

bool TouchControls::IsDragging() const {
  return std::any_of(activeTouches.begin(), activeTouches.end(),
                     [](auto& entry) { return entry.second->type == TouchInput::TOUCH_TYPE::OBJECT_DRAG && entry.second->dragObject; });
}

bool TouchControls::IsDraggingObject(Ref<IDraggable> draggableObject) const {
  // Goes by the object alone, whatever the type of the touch. A null argument matches nothing.
  return std::any_of(activeTouches.begin(), activeTouches.end(),
                     [&](auto& entry) { return entry.second->dragObject && entry.second->dragObject == draggableObject; });
}

void TouchControls::onFrame() {
  if (!touchesEnabled_) return;
  CancelLostTouches();
  if (Input::touches().empty() && !Input::isMouseFinger()) return UpdateMouse();
  // The mouse no longer steers from here on, so its touch ends now; `CancelLostTouches` passes
  // over finger 99 and would leave the record behind.
  if (mouseTouchInput) {
    if (const auto found = activeTouches.find(MOUSE_FINGER); found != activeTouches.end()) {
      const auto record = found->second;
      record->AddNewFrame({MOUSE_FINGER, Input::mousePosition()});
      End(record);
    }
    mouseTouchInput = nullptr;
  }
  // Stops when touches are switched off: the first finger may open a window, and the other fingers must not begin new
  // touches then.
  for (std::size_t i = 0; touchesEnabled_ && i < Input::touches().size(); ++i) UpdateFinger(Input::touches()[i]);
}

void TouchControls::UpdateFinger(const Touch& touch) {
  const auto found = activeTouches.find(touch.finger);
  if (found == activeTouches.end() && touch.phase != TouchPhase::Began)
    Log::warning("TOUCHCONTROLS - Detected touch that is outside of ActiveTouches.");
  if (found == activeTouches.end() && touch.isOver()) return;  // a touch that began now would never end
  // A finger without a record may begin late, for instance when it was held down while touches
  // were switched on again.
  if (found == activeTouches.end() || touch.phase == TouchPhase::Began) return Begin(touch);
  const auto record = found->second;
  if (touch.phase == TouchPhase::Canceled) return Cancel(record);
  if (!touch.isOver()) return Continue(record, touch);
  // Added first, so that the handlers of the end see the last step of the finger too.
  record->AddNewFrame(touch);
  End(record);
}

void TouchControls::Begin(const Touch& touch) {
  // Keeps the rule of one record per finger: the old touch gets its end before the new one takes
  // its place.
  if (const auto found = activeTouches.find(touch.finger); found != activeTouches.end()) {
    const auto old = found->second;
    Log::warning(std::string("TOUCHCONTROLS - Detected touch that has the same fingerId as an existing one. Type: ") + NameOf(old->type));
    End(old);
  }
  const auto record = std::make_shared<TouchInput>(touch);
  // Stored before the handlers run, so that code such as `TapOrScroll::Begin` can find the finger
  // when it is called during `TouchBegin`.
  activeTouches[touch.finger] = record;
  if (activeTouchController) activeTouchController->TouchBegin(*record);
  TouchBeganEvent(record.get());
}

void TouchControls::Continue(const TouchRecord& record, const Touch& touch) {
  record->AddNewFrame(touch);
  record->touch = touch;
  // Small movements reach the controller as `Stationary`: a recent way of 4 stays below the
  // threshold of 10, a way of 12 counts as `Moved`. Listeners of `TouchMovedEvent` hear of both.
  const bool moved = touch.phase == TouchPhase::Moved && record->DragThresholdCalcs() >= DRAG_THRESHOLD;
  if (activeTouchController) activeTouchController->TouchContinue(*record, moved ? TouchPhase::Moved : TouchPhase::Stationary);
  if (touch.phase == TouchPhase::Moved) TouchMovedEvent(record.get());
}

// The caller must pass a pointer of its own, not the one inside `activeTouches`, because a handler
// may erase that entry before `Forget` uses the record.
void TouchControls::End(const TouchRecord& record) {
  record->isOver = true;
  TouchEndedEvent(record.get());
  if (activeTouchController) activeTouchController->TouchEnd(*record);
  Forget(record);
}

// Ends a touch that the player has not ended, so that it taps nothing. Marks the touch as over before its handlers are called: a
// handler may switch touches off, which would otherwise cancel the same touch again.
void TouchControls::Cancel(const TouchRecord& record) {
  if (std::exchange(record->isOver, true)) return;
  if (activeTouchController) activeTouchController->TouchCancel(*record);
  TouchEndedEvent(record.get());
  Forget(record);
}

// While an advertisement covers the game, nobody tells the game that a finger is gone.
void TouchControls::CancelLostTouches() {
  // A copy, since `Cancel` erases from the map.
  const auto touches = activeTouches;
  for (auto& [finger, record] : touches) {
    const bool isKnown = std::ranges::any_of(Input::touches(), [finger](auto& touch) { return touch.finger == finger; });
    if (!isKnown && finger != MOUSE_FINGER) Cancel(record);
  }
}

void TouchControls::Forget(const TouchRecord& record) {
  // The handlers may have begun another touch with the same finger.
  const auto found = activeTouches.find(record->touch.finger);
  if (found != activeTouches.end() && found->second == record) activeTouches.erase(found);
}

void TouchControls::UpdateMouse() {
  // Continues from the recorded touch, so that the way moved so far is carried on instead of
  // starting at zero each frame.
  auto touch = mouseTouchInput ? mouseTouchInput->touch : Touch{MOUSE_FINGER, Input::mousePosition()};
  touch.moveTo(Input::mousePosition());
  touch.phase = TouchPhase::Moved;
  if (Input::isPressed(MouseButton::Left)) {
    Begin({MOUSE_FINGER, Input::mousePosition()});
    // Looked up again because a handler may have dropped the record during `Begin`, for instance
    // by switching touches off.
    const auto found = activeTouches.find(MOUSE_FINGER);
    mouseTouchInput = found == activeTouches.end() ? nullptr : found->second;
    return;
  }
  if (!mouseTouchInput) return;
  const auto found = activeTouches.find(MOUSE_FINGER);
  const auto record = found == activeTouches.end() ? nullptr : found->second;
  if (Input::isHeld(MouseButton::Left)) {
    // If the record was dropped while the button is held, nothing happens until the next press;
    // unlike a finger, the mouse does not begin late.
    if (record) Continue(record, touch);
  } else if (Input::isReleased(MouseButton::Left)) {
    if (record) {
      record->AddNewFrame(touch);
      End(record);
    }
    mouseTouchInput = nullptr;
  }
}

}  // namespace nibbets
