/*
 * Passes strength, frequency and duration to the camera controller as one shake. Returning nullptr
 * leaves the next step to the callback from WhenComplete().
 */
#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Something heavy makes the picture tremble.
class CameraShakeStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    // All three inputs start at 0, so a graph has to set them to get a visible shake.
    Amplitude = valueInput<float>("Amplitude", 0);
    Frequency = valueInput<float>("Frequency", 0);
    Duration = valueInput<float>("Duration", 0);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    CameraController::Instance->Shake(Amplitude(flow), Frequency(flow), Duration(flow), nullptr, WhenComplete());
    return nullptr;
  }
  ValueInput<float> Amplitude, Frequency, Duration;
};

}  // namespace nibbets
