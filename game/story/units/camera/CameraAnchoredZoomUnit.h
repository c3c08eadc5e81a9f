/*
 * Reads its inputs when the flow enters and hands them to the camera controller as one zoom. The
 * unit names no next step itself; the callback from WhenComplete() is passed along to report the
 * end.
 */
#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera zooms in on a place, or out from it.
class CameraAnchoredZoomUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    ZoomAmount = valueInput<float>("Zoom Amount", 1);
    Duration = valueInput<float>("Duration", 1);
    AnchorPosition = valueInput<glm::vec3>("Anchor Position", glm::vec3(0));
    AnchorOffset = valueInput<glm::vec3>("Anchor Offset", glm::vec3(0));
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    // The offset is added to the anchor: (2, 0, 0) with an offset of (0, 1, 0) zooms around (2, 1,
    // 0).
    CameraController::Instance->ZoomStorytime(ZoomAmount(flow), Duration(flow), AnchorPosition(flow) + AnchorOffset(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<float> ZoomAmount, Duration;
  ValueInput<glm::vec3> AnchorPosition, AnchorOffset;
};

}  // namespace nibbets
