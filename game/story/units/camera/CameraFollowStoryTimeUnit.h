#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera goes after something; after nothing, it looks at the house as usual.
class CameraFollowStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Target = valueInput<Ref<Transform>>("Target");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto target = Target(flow);
    target ? CameraController::Instance->SwapToSTFollowCam(target, true) : CameraController::Instance->SwapToStandardCam(true);
    return OnComplete;
  }
  ValueInput<Ref<Transform>> Target;
};

}  // namespace nibbets
