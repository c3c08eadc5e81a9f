#include "game/creatures/bodies/EyeController.h"

#include "engine/motion/TweenMaker.h"

namespace nibbets {

void EyeController::LookAt(glm::vec3 worldPos) {
  if (!eyeControl) return;
  eyeControl->mode = UtilityBone::Mode::Override;
  look.cancel();
  look = tween(Ref<SceneObject>(eyeControl->object)).moveTo(worldPos, timeToReach).ease(Ease::OutCubic);
}

void EyeController::End(bool, std::function<void()> callback) {
  look.cancel();
  if (eyeControl && eyeControl->mode == UtilityBone::Mode::Override) Release();
  if (callback) callback();
}

// Puts the bone of the eyes back to its place in the set-up pose: many movements do not touch it, and the creature would go
// on staring at the last point.
void EyeController::Release() {
  eyeControl->mode = UtilityBone::Mode::Follow;
  const auto* skeletal = eyeControl->target();
  const int bone = skeletal && skeletal->data ? skeletal->data->bone(eyeControl->bone) : -1;
  if (bone < 0 || !skeletal->skeleton()) return;
  const auto place = static_cast<std::size_t>(bone);
  skeletal->skeleton()->bones[place].position = skeletal->data->bones[place].position;
}

}  // namespace nibbets
