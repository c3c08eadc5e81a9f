#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera follows an object; without a target it looks at the house as usual.
class CameraFollowStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Target = valueInput<Ref<Transform>>("Target");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto target = Target(flow);
    if (target)
      CameraController::Instance->SwapToSTFollowCam(target, true);
    else
      CameraController::Instance->SwapToStandardCam(true);
    return OnComplete;
  }
  ValueInput<Ref<Transform>> Target;
};

}  // namespace nibbets
