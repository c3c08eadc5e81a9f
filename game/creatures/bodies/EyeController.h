#pragma once

#include "engine/motion/Tween.h"
#include "engine/skeleton/BoneFollower.h"
#include "framework/Prelude.h"
#include "game/creatures/behaviour/IEndable.h"

namespace nibbets {

// Lets a creature look at something. Otherwise its eyes move as its animations say.
class EyeController : public Component, public IEndable {
 public:
  Ref<UtilityBone> eyeControl;  // on the bone at which the eyes look
  float timeToReach = 0.25f;

  // Has to be called again and again for a point that moves; the eyes follow a little late.
  void LookAt(glm::vec3 worldPos);
  void End(bool instant, std::function<void()> callback) override;

  void onCreated() override {
    if (eyeControl) eyeControl->mode = UtilityBone::Mode::Follow;
  }
  static void describe(Type<EyeController>& type) {
    type.field("eyeControl", &EyeController::eyeControl).field("timeToReach", &EyeController::timeToReach);
  }

 private:
  void Release();
  Tween look;
};

}  // namespace nibbets
