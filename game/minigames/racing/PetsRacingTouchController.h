#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::PetsRacing {

// Ignores all touches: nothing in the race can be dragged or scrolled, and `PlayerNibbet` reads swipes itself.
class PetsRacingTouchController : public ISceneTouchController {
 public:
  void TouchBegin(TouchInput&) override {}
  void TouchContinue(TouchInput&, TouchPhase) override {}
  void TouchEnd(TouchInput&) override {}
  void TouchCancel(TouchInput&) override {}
  void AssignDragObjectToTouch(TouchInput&, Ref<Transform>) override { Log::error("PetsRacingTouchController - nothing can be dragged here"); }
  void ChangeTouchToCameraScroll(TouchInput&) override { Log::error("PetsRacingTouchController - nothing can be scrolled here"); }
};

}  // namespace nibbets::PetsRacing
