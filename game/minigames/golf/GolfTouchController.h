#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::Golf {

// The ball cannot be touched: only the buttons answer, and they are part of the interface.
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
