#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::Golf {

// Ignores all touches in the scene: the ball cannot be touched, and the buttons get their presses from the user interface.
class GolfTouchController : public ISceneTouchController {
 public:
  void TouchBegin(TouchInput&) override {}
  void TouchContinue(TouchInput&, TouchPhase) override {}
  void TouchEnd(TouchInput&) override {}
  void TouchCancel(TouchInput&) override {}
  void AssignDragObjectToTouch(TouchInput&, Ref<Transform>) override {}
  void ChangeTouchToCameraScroll(TouchInput&) override { Log::error("GolfTouchController - nothing can be scrolled here"); }
};

}  // namespace nibbets::Golf
