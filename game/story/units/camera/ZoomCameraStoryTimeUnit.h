/*
 * Reads an amount and a duration from the graph and leaves the zooming itself to the camera
 * controller.
 */
#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Zooms the camera: 0 is closest, 1 farthest away.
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
    // No output yet: the story goes on from here when the callback is called.
    return nullptr;
  }
  ValueInput<float> ZoomAmount, Duration;
};

}  // namespace nibbets
