#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// The base of all pop-up windows. A window grows when it opens and shrinks when it closes; meanwhile nothing can be pressed. A window
// that comes by itself counts as opening for a whole second: a child who was tapping in the game would press its buttons otherwise.
class UserInterfaceBase : public Component {
 public:
  static constexpr float UI_FAR_CLIP_PLANE = 10;

  virtual bool isOpen() const { return open_; }
  virtual void setOpen(bool open) { open_ = open; }
  virtual bool isMoving() const { return moving_; }
  virtual void setMoving(bool moving) { moving_ = moving; }
  virtual bool coversHouse() const { return true; }     // whether the house behind the window cannot be touched
  virtual bool comesByItself() const { return false; }  // rather than at a tap of the player

  Ref<UiRect> rectTransform;
  float tweenSpeed = 0.35f;  // seconds
  std::function<void()> onFinishClosing;
  std::function<void()> onFinishOpening;

  // Opens the window, or closes it if it is open.
  virtual void Open();
  virtual void Close();
  virtual void TweenOpen();
  virtual void TweenClose();
  virtual void TweenCloseInMotion();
  void StopActiveTween(Ref<SceneObject> object);
  // For windows that hide the whole house: the camera then leaves out what is far away.
  void SetFarClipPlane();
  void ResetFarClipPlane();

  void onCreated() override;
  static void describe(Type<UserInterfaceBase>& type);

 protected:
  // Lets go of the buttons, or holds them: nothing can be pressed as long as any window that is shown holds them.
  void EnableEventSystem(bool enable);
  void FinishOpening();
  void FinishClosing();

  Tween scaleTween;
  float savedFarClipPlane = 0;  // 0 when nothing is saved

 private:
  bool open_ = false;
  bool moving_ = false;
  bool holdsButtons = false;
};

}  // namespace nibbets
