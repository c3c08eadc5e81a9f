#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera comes closer, up to 0, or goes back, up to 1.
class ZoomCameraStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    ZoomAmount = valueInput<float>("Zoom Amount", 1);
    Duration = valueInput<float>("Duration", 1);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    CameraController::Instance->Zoom(ZoomAmount(flow), Duration(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<float> ZoomAmount, Duration;
};

}  // namespace nibbets
