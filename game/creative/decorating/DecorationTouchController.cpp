#include "game/creative/decorating/DecorationTouchController.h"

#include <stdexcept>

#include "engine/input/Screen.h"
#include "engine/physics/Physics2D.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/creative/decorating/DecorationController.h"

namespace nibbets {
namespace {

using TOUCH_TYPE = TouchInput::TOUCH_TYPE;
constexpr const char* kPartOfWindow = "GraphicRaycastable";

DecorationController& Decorating() { return *DecorationController::Instance; }

glm::vec2 WorldPoint(glm::vec2 screenPoint) { return Camera::main()->screenToWorld({screenPoint, 0}); }

std::vector<Ref<SceneObject>> InterfaceUnder(glm::vec2 screenPoint) {
  const auto& canvas = CanvasReferences::Instance;
  return canvas && canvas->eventSystem ? canvas->eventSystem->elementsUnder(screenPoint) : std::vector<Ref<SceneObject>>();
}

}  // namespace

void DecorationTouchController::RefuseCall(const std::string& name) {
  throw std::logic_error("DecorationTouchController::" + name + " is not implemented: nothing in the house can be picked up while it is decorated");
}

void DecorationTouchController::TouchBegin(TouchInput& touch) {
  if (IsPulling()) return;
  const auto elements = InterfaceUnder(touch.touch.position);
  if (!elements.empty()) return BeginOnInterface(touch, elements);
  // A finger that has already swiped, while touches were disabled, does not press a button.
  const auto button = touch.clickDistanceMoved < MAX_CLICK_DISTANCE ? ButtonAt(touch.touch.position) : Ref<DecoratableButton>();
  touch.type = button ? TOUCH_TYPE::CLICK : TOUCH_TYPE::CAMERA_SCROLL;
  if (!button) return;
  touch.clickObject = button;
  button->OnClickStart(touch.Position());
}

void DecorationTouchController::BeginOnInterface(TouchInput& touch, const std::vector<Ref<SceneObject>>& elements) {
  pressedPatterns.erase(touch.touch.finger);
  for (auto& element : elements) {
    if (element->tag == kPartOfWindow) touch.type = TOUCH_TYPE::UI;
    if (const auto pattern = element->get<DecorationUIButton>()) pressedPatterns[touch.touch.finger] = pattern;
  }
}

// Ignores the background layer: its areas are as wide as a room, and could use up `RAYCAST_HIT_BUFFER` before a button is found.
Ref<DecoratableButton> DecorationTouchController::ButtonAt(glm::vec2 screenPoint) {
  constexpr unsigned kLayers = ~(1u << GlobalConstants::Background) & Layers::kAllButIgnored;
  for (auto& hit : Physics2D::point(WorldPoint(screenPoint), kLayers, RAYCAST_HIT_BUFFER))
    if (const auto button = hit.object->get<DecoratableButton>()) return button;
  return {};
}

void DecorationTouchController::TouchContinue(TouchInput& touch, TouchPhase phase) {
  if (touch.type == TOUCH_TYPE::UI && IsPull(touch)) return StartPull(touch);
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG) touch.dragObject->OnDragContinue(touch.Position(), phase);
  if (touch.type == TOUCH_TYPE::CLICK) ContinueClick(touch);
  if (touch.type == TOUCH_TYPE::CAMERA_SCROLL) Scroll(touch, phase);
}

void DecorationTouchController::ContinueClick(TouchInput& touch) {
  if (touch.clickDistanceMoved < MAX_CLICK_DISTANCE) return touch.clickObject->OnClickContinue(touch.Position());
  touch.clickObject->OnClickCanceled(touch.Position());
  touch.type = TOUCH_TYPE::CAMERA_SCROLL;
}

// The last stretch of a quick swipe comes together with its end.
void DecorationTouchController::TouchEnd(TouchInput& touch) {
  touch.touch.position = touch.lastTouchPos;
  if (touch.frameDeltaPosition != glm::vec2(0)) TouchContinue(touch, TouchPhase::Moved);
  if (touch.type == TOUCH_TYPE::UI) SwitchTab(touch);
  if (touch.type == TOUCH_TYPE::CLICK) touch.clickObject->OnClickEnd(touch.Position());
  if (touch.type != TOUCH_TYPE::OBJECT_DRAG) return;
  touch.dragObject->OnDragEnd(touch.Position());
  // A pattern that is dropped back onto the window is not applied.
  if (InterfaceUnder(touch.touch.position).empty()) Decorating().TryChangeDecoratable(draggable->transform->position());
  EndPull();
}

void DecorationTouchController::TouchCancel(TouchInput& touch) {
  if (touch.type == TOUCH_TYPE::CLICK) touch.clickObject->OnClickCanceled(touch.Position());
  if (touch.type != TOUCH_TYPE::OBJECT_DRAG) return;
  touch.dragObject->OnDragCanceled(touch.Position());
  EndPull();
}

// ---- The house is pushed along

// While a pattern is pulled onto a wall, the wall stays where it is.
void DecorationTouchController::Scroll(TouchInput& touch, TouchPhase phase) {
  const float way = scroll.Follow(touch);
  if (way == 0 || IsPulling()) return;
  if (phase == TouchPhase::Moved) HouseScroll::KeepView();
  HouseScroll::MoveView(way);
}

// ---- Swipes over the window

void DecorationTouchController::SwitchTab(const TouchInput& touch) {
  const float down = Screen::fingerWay(touch.originalTouchPos.y - touch.touch.position.y);
  if (std::abs(down) <= UI_DRAG_DIST_THRESHOLD) return;
  const auto& window = Decorating().popUpWindow;
  if (down > 0)
    window->ClickArrowPrev();
  else
    window->ClickArrowNext();
  // Other fingers may have swiped together with this one, which turns one page only.
  for (auto& [finger, other] : TouchControls::Instance->activeTouches)
    if (other->type == TOUCH_TYPE::UI) other->originalTouchPos = other->lastTouchPos;
}

// ---- Pulling a pattern out of the window

// Asks `TouchControls` for the finger, since touches can be cleared without a call of `TouchEnd` or `TouchCancel`.
bool DecorationTouchController::IsPulling() const {
  const auto& touches = TouchControls::Instance->activeTouches;
  const auto found = touches.find(mainFingerID);
  return found != touches.end() && found->second->type == TOUCH_TYPE::OBJECT_DRAG;
}

bool DecorationTouchController::IsPull(const TouchInput& touch) const {
  const auto pressed = pressedPatterns.find(touch.touch.finger);
  if (!draggable || IsPulling() || pressed == pressedPatterns.end()) return false;
  const auto& pattern = pressed->second;
  if (!pattern || !pattern->isActive() || pattern->IsLocked()) return false;  // its page may have turned
  const auto way = glm::abs(touch.touch.position - touch.originalTouchPos) * Screen::fingerWay(1);
  return way.x >= PULL_DISTANCE && way.x > way.y;
}

void DecorationTouchController::StartPull(TouchInput& touch) {
  mainFingerID = touch.touch.finger;
  touch.type = TOUCH_TYPE::OBJECT_DRAG;
  touch.dragObject = draggable;
  Decorating().StartPull(pressedPatterns[mainFingerID]->parameterSet, WorldPoint(touch.touch.position));
  CanvasReferences::Instance->eventSystem->forgetPresses();  // dropping a pattern on a wall is no click on its button
}

void DecorationTouchController::EndPull() {
  mainFingerID = -1;
  Decorating().StopPull();
}

}  // namespace nibbets
