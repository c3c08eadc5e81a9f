#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera looks at the house as usual, from where it is.
class GiveBackCameraControlStoryTimeUnit : public BaseUnit {
 private:
  const ControlOutput* Enter(Flow&) override {
    CameraController::Instance->SwapToStandardCam(true);
    return OnComplete;
  }
};

}  // namespace nibbets
