/*
 * Declares a touch handler without fields, because the dragged object travels in the `TouchInput`.
 */
#pragma once

#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::HatDecoration {

// Lets fingers move the stickers on the hat.
class StampControls : public ISceneTouchController {
 public:
  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput& touch, TouchPhase phase) override;
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput& touch) override;
  // Does nothing for a touch that is over; otherwise the object of `dragObject` must have an
  // `IDraggable`, since the drag starts on it at once.
  void AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) override;
  void ChangeTouchToCameraScroll(TouchInput&) override { Log::error("StampControls - nothing can be scrolled here"); }

 private:
  static void Drag(TouchInput& touch, Ref<IDraggable> dragObject);
};

}  // namespace nibbets::HatDecoration
