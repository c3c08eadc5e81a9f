#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera keeps a distance from the centre of what it follows.
class CameraOffsetStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    OffsetAmount = valueInput<glm::vec3>("Offset Amount", glm::vec3(0));
    Duration = valueInput<float>("Duration", 0);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    CameraController::Instance->Offset(OffsetAmount(flow), Duration(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<glm::vec3> OffsetAmount;
  ValueInput<float> Duration;
};

}  // namespace nibbets
