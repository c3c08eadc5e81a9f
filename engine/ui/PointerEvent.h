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
  bool isCanceled = false;  // in an up event: the player has not lifted the finger, and so means no tap
};

// Components derive from these handlers to receive pointer events. Code may also call the methods itself, without any
// pointer as in `onPointerUp({})`.
class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void onPointerDown(const PointerEvent& event) = 0;
};

// Comes to the element that was pressed, wherever the finger is by then.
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

// The nearest handler from the pressed element upwards gets the whole drag.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void onBeginDrag(const PointerEvent&) {}
  virtual void onDrag(const PointerEvent& event) = 0;
  virtual void onEndDrag(const PointerEvent&) {}
  // Whether the first pixel of a movement counts, since no tap can be meant instead.
  virtual bool dragsAtOnce() const { return false; }
};

class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void onScroll(const PointerEvent& event) = 0;
};

// For widgets that show their state: under the mouse, pressed, selected. `onPressLost` comes instead of an up and a
// click when the event system is disabled during a press.
class AttentionHandler {
 public:
  virtual ~AttentionHandler() = default;
  virtual void onHovered(bool) {}
  virtual void onSelected(bool) {}
  virtual void onPressLost() {}
};

}  // namespace engine
