#pragma once

#include "engine/draw/Camera.h"
#include "game/backbone/touches/TouchInput.h"
#include "game/creatures/bodies/JumpingController.h"

namespace nibbets {

// For trying out jumps: a creature jumps to wherever the mouse is pressed.
class JumpingControllerInputManager : public Component {
 public:
  Ref<Transform> debugCircle;  // follows the mouse
  Ref<JumpingController> controller;

  void onStarted() override { controller->Init(); }
  void onFrame() override;
  static void describe(Type<JumpingControllerInputManager>& type) {
    type.field("debugCircle", &JumpingControllerInputManager::debugCircle).field("controller", &JumpingControllerInputManager::controller);
  }
};

}  // namespace nibbets
