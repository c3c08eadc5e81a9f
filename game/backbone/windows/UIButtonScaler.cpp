/*
 * Pressing, releasing, pulsing and switching off share one tween, so each of them cancels the
 * running one before it starts its own. A press shrinks the button from full size, the release
 * lets it grow from wherever it is, and the pulse resumes when that growth is complete.
 * `isPressed` remembers a press for which no release has come, so that hiding the button can undo
 * it.
 */
#include "game/backbone/windows/UIButtonScaler.h"

#include "engine/motion/TweenMaker.h"

namespace nibbets {

void UIButtonScaler::onCreated() {
  // Must come before the pulse, which uses `activeTransform` without a test.
  if (!activeTransform) activeTransform = transform;
  StartIdleAnimation();
}

void UIButtonScaler::onPointerDown(const PointerEvent&) {
  if (!clickAnimationEnabled) return;
  isPressed = true;
  OnAnimateIn(indexForEvent);
  CancelActiveTween(true);
  activeTween = tween(activeTransform).scaleTo(Minimum(), ScaleTime).ease(Ease::OutBack);
}

void UIButtonScaler::onPointerUp(const PointerEvent&) {
  // Cleared before the test, so that a button whose animation was switched off during the press
  // does not still count as pressed.
  isPressed = false;
  if (!clickAnimationEnabled) return;
  CancelActiveTween(false);
  activeTween = tween(activeTransform).scaleTo(Maximum(), ScaleTime).ease(Ease::OutBack).onComplete([this] {
    StartIdleAnimation();
    OnAnimateOut(indexForEvent);
  });
}

// Restores the button when another finger has opened a window, because then no release is reported.
void UIButtonScaler::onPressLost() { onPointerUp({}); }

// No release is reported for a button that is hidden while pressed; without this, the button would still be small when
// it is shown again.
void UIButtonScaler::onDisabled() {
  if (!isPressed) return;
  isPressed = false;
  if (activeTransform) CancelActiveTween(true);
}

void UIButtonScaler::EnableScaling(bool enable) {
  clickAnimationEnabled = enable;
  if (enable) return;
  // This also stops a pulse, and nothing here starts it again.
  CancelActiveTween(false);
  activeTween = tween(activeTransform).scaleTo(Maximum(), ScaleTime).ease(Ease::OutBack).onComplete([this] { OnAnimateOut(indexForEvent); });
}

void UIButtonScaler::StartIdleAnimation() {
  if (!idleAnimationEnabled) return;
  // Back to full size first, because the pulse starts from the present scale: with the default
  // values it goes from 1 to 0.9 and back.
  CancelActiveTween(true);
  activeTween = tween(activeTransform).scaleTo(idleScaleMin, idleAnimationTime).thereAndBack();
}

void UIButtonScaler::DisableIdleAnimation() {
  idleAnimationEnabled = false;
  CancelActiveTween(true);
}

void UIButtonScaler::CancelActiveTween(bool resetScale) {
  if (resetScale) activeTransform->setLocalScale(Maximum());
  Tweens::cancel(Ref<SceneObject>(activeTransform->object), activeTween);
}

void UIButtonScaler::describe(Type<UIButtonScaler>& type) {
  using Self = UIButtonScaler;
  type.field("OnAnimateIn", &Self::OnAnimateIn).field("OnAnimateOut", &Self::OnAnimateOut).field("activeTransform", &Self::activeTransform);
  type.field("ScaleTime", &Self::ScaleTime).field("ScaleMin", &Self::ScaleMin).field("ScaleMax", &Self::ScaleMax);
  type.field("separate", &Self::separate).field("ScaleMinVec", &Self::ScaleMinVec).field("ScaleMaxVec", &Self::ScaleMaxVec);
  type.field("idleAnimationEnabled", &Self::idleAnimationEnabled).field("idleAnimationTime", &Self::idleAnimationTime);
  type.field("idleScaleMin", &Self::idleScaleMin).field("indexForEvent", &Self::indexForEvent);
  type.field("clickAnimationEnabled", &Self::clickAnimationEnabled);
}

}  // namespace nibbets
