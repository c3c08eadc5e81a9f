#include "game/backbone/windows/UserInterfaceBase.h"

#include <algorithm>

#include "engine/motion/TweenMaker.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"

namespace nibbets {
namespace {
constexpr float kSurprise = 1;  // seconds from when a window has come by itself until it can be pressed
}

void UserInterfaceBase::onCreated() { rectTransform = UiRect::of(object); }

void UserInterfaceBase::EnableEventSystem(bool enable) {
  holdsButtons = !enable;
  if (!CanvasReferences::Instance || !CanvasReferences::Instance->eventSystem) return;
  const bool areFree = std::ranges::none_of(findAll<UserInterfaceBase>(), [](auto& window) { return window->holdsButtons; });
  CanvasReferences::Instance->eventSystem->setEnabled(areFree);
}

void UserInterfaceBase::Open() {
  if (isMoving()) return;
  if (isOpen())
    TweenClose();
  else
    TweenOpen();
}

void UserInterfaceBase::Close() {
  if (isMoving())
    TweenCloseInMotion();
  else if (isOpen())
    TweenClose();
}

void UserInterfaceBase::TweenOpen() {
  object->setActive(true);
  setMoving(true);
  EnableEventSystem(false);
  UIManager::Instance->SetActiveWindow(this, true);
  scaleTween = tween(rectTransform).scaleTo({1, 1, 0}, tweenSpeed).ease(Ease::OutExpo).onComplete([this] {
    if (!comesByItself()) return FinishOpening();
    scaleTween = tween(rectTransform).scaleTo({1, 1, 0}, kSurprise - tweenSpeed).onComplete([this] { FinishOpening(); });
  });
}

void UserInterfaceBase::FinishOpening() {
  setOpen(true);
  setMoving(false);
  EnableEventSystem(true);
  if (onFinishOpening) onFinishOpening();
}

void UserInterfaceBase::TweenClose() {
  setMoving(true);
  EnableEventSystem(false);
  UIManager::Instance->RemoveActiveWindow();
  scaleTween = tween(rectTransform).scaleTo(0, tweenSpeed / 1.5f).ease(Ease::InExpo).onComplete([this] { FinishClosing(); });
}

// Closes a window that is still opening. The opening is cancelled first, because its end would mark the window as open.
// The manager may already have another active window; if not, it must forget this one, or the house could not be
// touched.
void UserInterfaceBase::TweenCloseInMotion() {
  scaleTween.cancel();
  setMoving(true);
  EnableEventSystem(false);
  scaleTween = tween(rectTransform).scaleTo(0, tweenSpeed).ease(Ease::InCirc).onComplete([this] {
    if (UIManager::Instance->GetActiveWindow() == Ref<UserInterfaceBase>(this)) UIManager::Instance->RemoveActiveWindow();
    FinishClosing();
  });
}

void UserInterfaceBase::FinishClosing() {
  setOpen(false);
  setMoving(false);
  EnableEventSystem(true);
  if (onFinishClosing) onFinishClosing();
  if (!isMoving()) object->setActive(false);  // `onFinishClosing` may have opened the window again
}

void UserInterfaceBase::StopActiveTween(Ref<SceneObject> owner) {
  if (scaleTween == Tween()) return;
  EnableEventSystem(true);
  Tweens::cancel(owner, scaleTween);
}

void UserInterfaceBase::SetFarClipPlane() {
  const auto& cameras = CameraController::Instance;
  const auto camera = cameras ? cameras->GetActiveCam() : Ref<VirtualCamera>();
  if (!camera || camera->lens.farPlane == UI_FAR_CLIP_PLANE) return;
  savedFarClipPlane = camera->lens.farPlane;
  cameras->SetFarClipPlane(UI_FAR_CLIP_PLANE);
}

void UserInterfaceBase::ResetFarClipPlane() {
  if (CameraController::Instance && savedFarClipPlane != 0) CameraController::Instance->SetFarClipPlane(savedFarClipPlane);
}

void UserInterfaceBase::describe(Type<UserInterfaceBase>& type) {
  type.field("tweenSpeed", &UserInterfaceBase::tweenSpeed).method("Open", &UserInterfaceBase::Open).method("Close", &UserInterfaceBase::Close);
}

}  // namespace nibbets
