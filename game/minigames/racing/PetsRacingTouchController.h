#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::PetsRacing {

// Nothing of the race can be dragged or scrolled; the creature reads the fingers itself.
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
