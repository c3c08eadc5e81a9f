#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets {

// Nothing can be taken or scrolled while the player paints; the brush follows the finger itself.
class DrawingTouchController : public ISceneTouchController {
 public:
  void TouchBegin(TouchInput&) override {}
  void TouchContinue(TouchInput&, TouchPhase) override {}
  void TouchEnd(TouchInput&) override {}
  void TouchCancel(TouchInput&) override {}
  void AssignDragObjectToTouch(TouchInput&, Ref<Transform>) override { Log::error("DrawingTouchController - nothing can be dragged here"); }
  void ChangeTouchToCameraScroll(TouchInput&) override { Log::error("DrawingTouchController - nothing can be scrolled here"); }
};

}  // namespace nibbets
