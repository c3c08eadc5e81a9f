/*
 * Shrinks the marker while it is pressed and, on release, plays a sound and scrolls the camera to
 * the place given by `Init`. `ScaleTo` cancels the running tween first, so that press and release
 * do not both set the scale.
 */
#include "game/progression/hints/ClickableUIHint.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {
namespace {
constexpr float kScrollTime = 1.5f;
}

void ClickableUIHint::onCreated() {
  if (!activeTransform) activeTransform = transform;
}

void ClickableUIHint::ScaleTo(glm::vec3 scale) {
  activeTween.cancel();
  activeTween = tween(activeTransform).scaleTo(scale, ScaleTime).ease(Ease::OutBack);
}

void ClickableUIHint::OnClickStart(glm::vec3) {
  // A press during the last animation starts from the released size, not from a size in between.
  if (activeTween.isRunning()) activeTransform->setLocalScale(Released());
  ScaleTo(Pressed());
}

void ClickableUIHint::OnClickEnd(glm::vec3) {
  ScaleTo(Released());
  SoundManager::Play(&clickSound);
  const auto& camera = CameraController::Instance;
  // The transform is read at the tap, so the camera goes to where the hint is now; `scrollToPos`
  // serves if there is none.
  if (camera) camera->ScrollTo(scrollToTransform ? scrollToTransform->position() : scrollToPos, {}, kScrollTime);
}

void ClickableUIHint::describe(Type<ClickableUIHint>& type) {
  using Self = ClickableUIHint;
  type.field("activeTransform", &Self::activeTransform).field("ScaleTime", &Self::ScaleTime).field("ScaleMin", &Self::ScaleMin);
  type.field("ScaleMax", &Self::ScaleMax).field("separate", &Self::separate).field("ScaleMinVec", &Self::ScaleMinVec);
  type.field("ScaleMaxVec", &Self::ScaleMaxVec).field("clickSound", &Self::clickSound);
}

}  // namespace nibbets
