#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// A window that pops up: it grows when it opens and shrinks when it closes, and while it does nothing can be pressed.
class UserInterfaceBase : public Component {
 public:
  static constexpr float UI_FAR_CLIP_PLANE = 10;

  virtual bool isOpen() const { return open_; }
  virtual void setOpen(bool open) { open_ = open; }
  virtual bool isMoving() const { return moving_; }
  virtual void setMoving(bool moving) { moving_ = moving; }
  virtual bool coversHouse() const { return true; }  // what lies behind it is out of reach

  Ref<UiRect> rectTransform;
  float tweenSpeed = 0.35f;  // seconds
  std::function<void()> onFinishClosing;
  std::function<void()> onFinishOpening;

  // Closes an open window.
  virtual void Open();
  virtual void Close();
  virtual void TweenOpen();
  virtual void TweenClose();
  virtual void TweenCloseInMotion();
  void StopActiveTween(Ref<SceneObject> object);
  // For windows that hide the whole house: the camera need not look at it.
  void SetFarClipPlane();
  void ResetFarClipPlane();

  void onCreated() override;
  static void describe(Type<UserInterfaceBase>& type);

 protected:
  static void EnableEventSystem(bool enable);
  void FinishClosing();

  Tween scaleTween;
  float savedFarClipPlane = 0;  // 0: none

 private:
  bool open_ = false;
  bool moving_ = false;
};

}  // namespace nibbets
