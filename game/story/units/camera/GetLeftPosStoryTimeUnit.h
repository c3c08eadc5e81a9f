#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A place just outside the left edge of the picture as it is now, from where a creature can walk in.
class GetLeftPosStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Position = valueOutput<glm::vec3>("Position");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    Position.set(flow, CameraController::GetPosOnLeft());
    return OnComplete;
  }
  ValueOutput<glm::vec3> Position;
};

}  // namespace nibbets
