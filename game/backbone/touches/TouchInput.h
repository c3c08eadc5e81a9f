#pragma once

#include <deque>

#include "engine/input/Input.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/IClickable.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// One finger from the moment it comes down until it is lifted: what the scene uses the touch for, and how the finger
// has moved.
class TouchInput : public Mortal {
 public:
  enum class TOUCH_TYPE { NONE = 0, CAMERA_SCROLL = 1, OBJECT_DRAG = 2, CLICK = 3, UI = 4 };

  explicit TouchInput(const Touch& touch);

  Touch touch;
  TOUCH_TYPE type = TOUCH_TYPE::NONE;
  Ref<IDraggable> dragObject;
  Ref<IClickable> clickObject;
  glm::vec2 frameDeltaPosition{0};
  glm::vec2 lastTouchPos{0};
  glm::vec2 originalTouchPos{0};
  glm::vec2 followedTo{0};       // the place up to which the house has been pushed along
  bool hasGoneOn = false;        // in the last frame, by more than trembling
  float clickDistanceMoved = 0;  // `Touch::way`, also from before this record, such as while touches were disabled
  bool isOver = false;           // set before the handlers are told of the end

  void AddNewFrame(const Touch& newTouch);
  // How far the finger has moved lately, as measured by `Screen::fingerWay`; infinite in the first moments of a touch.
  float DragThresholdCalcs() const;
  glm::vec2 GetOriginalTouchPosition() const { return originalTouchPos; }
  glm::vec3 Position() const { return {touch.position, 0}; }

 private:
  struct FrameMovement {
    float time;
    glm::vec2 way;
  };
  std::deque<FrameMovement> frameMovements;
};

const char* NameOf(TouchInput::TOUCH_TYPE type);

}  // namespace nibbets
