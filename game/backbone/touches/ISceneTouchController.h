#pragma once

#include "game/backbone/touches/TouchInput.h"

namespace nibbets {

// Decides what touches mean in a scene. Exactly one is installed at a time; it must bear a touch that never ends, since
// the dispatcher may forget all touches at once.
class ISceneTouchController {
 public:
  virtual ~ISceneTouchController() = default;
  virtual void TouchBegin(TouchInput& touch) = 0;
  virtual void TouchContinue(TouchInput& touch, TouchPhase phase) = 0;
  virtual void TouchEnd(TouchInput& touch) = 0;
  virtual void TouchCancel(TouchInput& touch) = 0;
  // An object made under a finger is dragged by that finger from now on.
  virtual void AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) = 0;
  // The finger scrolls the camera from now on.
  virtual void ChangeTouchToCameraScroll(TouchInput& touchInput) = 0;
};

}  // namespace nibbets
