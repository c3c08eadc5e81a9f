/*
 * Reads a position when the flow enters, moves the camera there and goes on in the same step, as
 * an instant move leaves nothing to wait for.
 */
#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera looks at another place at once.
class CameraMoveInstantStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Position = valueInput<glm::vec3>("Position", glm::vec3(0));
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    CameraController::Instance->InstantMoveCamera(Position(flow));
    return OnComplete;
  }
  ValueInput<glm::vec3> Position;
};

}  // namespace nibbets
