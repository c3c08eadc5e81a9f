#pragma once

#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets::JumperV3 {

// Makes the creature jump when the player taps anywhere but on a button. Nothing can be dragged or scrolled in this game.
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
