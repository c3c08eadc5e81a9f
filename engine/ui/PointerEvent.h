#pragma once

#include "engine/input/Input.h"

namespace engine {

// What a finger or the mouse does to an interface element. Positions are pixels from the lower left corner.
struct PointerEvent {
  glm::vec2 position{0};
  glm::vec2 pressPosition{0};
  glm::vec2 movement{0};  // since the last event
  glm::vec2 wheel{0};     // only when scrolling
  int pointer = 0;        // the finger; the mouse's left button is 0
  MouseButton button = MouseButton::Left;
};

// A component hears of a pointer by being one of these. All of them may also be called from code, without any pointer
// as `onPointerUp({})`.
class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void onPointerDown(const PointerEvent& event) = 0;
};

// Comes to whoever got the press, wherever the finger is by then.
class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void onPointerUp(const PointerEvent& event) = 0;
};

class ClickHandler {
 public:
  virtual ~ClickHandler() = default;
  virtual void onPointerClick(const PointerEvent& event) = 0;
};

// The nearest one above the pressed element gets the whole drag.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void onBeginDrag(const PointerEvent&) {}
  virtual void onDrag(const PointerEvent& event) = 0;
  virtual void onEndDrag(const PointerEvent&) {}
};

class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void onScroll(const PointerEvent& event) = 0;
};

// For widgets that show what is done to them: under the mouse, pressed, chosen. A press is lost when the event system
// is switched off meanwhile: neither an up nor a click follows.
class AttentionHandler {
 public:
  virtual ~AttentionHandler() = default;
  virtual void onHovered(bool) {}
  virtual void onSelected(bool) {}
  virtual void onPressLost() {}
};

}  // namespace engine
