/*
 * Turns touches into drags of the `IDraggable` under the finger. A drag begins in `TouchBegin`,
 * when the finger hits something in the scene, or in `AssignDragObjectToTouch`, when an object is
 * handed over. Both go through `Drag`, which notes the object in the touch itself; the later calls
 * find it there, so nothing is shared between fingers.
 */
#include "game/creative/hats/StampControls.h"

#include "engine/draw/Camera.h"
#include "engine/physics/Physics2D.h"
#include "game/backbone/windows/CanvasReferences.h"

namespace nibbets::HatDecoration {
namespace {

bool IsDrag(const TouchInput& touch) { return touch.type == TouchInput::TOUCH_TYPE::OBJECT_DRAG && touch.dragObject; }

}  // namespace

void StampControls::TouchBegin(TouchInput& touch) {
  const auto at = touch.touch.position;
  // Checked before the scene, or a press on a button would also grab a sticker behind it.
  if (!CanvasReferences::Instance->eventSystem->elementsUnder(at).empty()) return Log::info("TouchControls - You hit the UI");
  const auto hits = Physics2D::point(Camera::main()->screenToWorld({at, 0}), Layers::kAllButIgnored, 1);
  const auto stamp = hits.empty() ? Ref<IDraggable>() : hits[0].object->get<IDraggable>();
  // A sticker that is already being dragged refuses here, so a second finger can't take it from
  // the first.
  if (stamp && stamp->IsInterruptible(true)) Drag(touch, stamp);
}

void StampControls::Drag(TouchInput& touch, Ref<IDraggable> dragObject) {
  touch.type = TouchInput::TOUCH_TYPE::OBJECT_DRAG;
  touch.dragObject = dragObject;
  dragObject->OnDragStart(touch.Position());
}

void StampControls::TouchContinue(TouchInput& touch, TouchPhase phase) {
  if (IsDrag(touch)) touch.dragObject->OnDragContinue(touch.Position(), phase);
}

// The last stretch of a quick swipe comes together with its end.
void StampControls::TouchEnd(TouchInput& touch) {
  // Touches that began on the UI or beside a sticker also end here, without an object to drop.
  if (!IsDrag(touch)) return;
  const glm::vec3 end(touch.lastTouchPos, 0);
  touch.dragObject->OnDragContinue(end, TouchPhase::Moved);
  touch.dragObject->OnDragEnd(end);
}

void StampControls::TouchCancel(TouchInput& touch) {
  if (IsDrag(touch)) touch.dragObject->OnDragCanceled(touch.Position());
}

void StampControls::AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) {
  if (!touchInput.isOver) Drag(touchInput, dragObject->object->get<IDraggable>());
}

}  // namespace nibbets::HatDecoration
