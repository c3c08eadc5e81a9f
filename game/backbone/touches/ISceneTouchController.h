#pragma once

#include "game/backbone/touches/TouchInput.h"

namespace nibbets {

// Decides what touches mean in a scene. Exactly one is installed at a time. `TouchEnd` may never come for a touch,
// because `TouchControls` can forget all touches at once.
class ISceneTouchController {
 public:
  virtual ~ISceneTouchController() = default;
  virtual void TouchBegin(TouchInput& touch) = 0;
  virtual void TouchContinue(TouchInput& touch, TouchPhase phase) = 0;
  virtual void TouchEnd(TouchInput& touch) = 0;
  virtual void TouchCancel(TouchInput& touch) = 0;
  // Makes the finger drag an object that was created under it.
  virtual void AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) = 0;
  // Makes the finger scroll the camera from now on.
  virtual void ChangeTouchToCameraScroll(TouchInput& touchInput) = 0;
};

}  // namespace nibbets
