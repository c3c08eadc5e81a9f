#pragma once

#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::JumperV3 {

// A tap anywhere beside the buttons is a jump. There is nothing to drag or scroll.
class JumperTouchController : public ISceneTouchController {
 public:
  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput&, TouchPhase) override {}
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput&) override {}
  void AssignDragObjectToTouch(TouchInput&, Ref<Transform>) override;
  void ChangeTouchToCameraScroll(TouchInput&) override;
};

}  // namespace nibbets::JumperV3
