#pragma once

#include "engine/draw/Renderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// A door that swings open in perspective. It is a flat picture, which its material squeezes and slants until it seems to
// turn on its hinge; from halfway on another picture shows its back. Stories open and close it, too.
class AnimatedDoor : public Component {
 public:
  using Callback = std::function<void()>;

  Ref<Renderer> closedDoor, openedDoor;  // its front and its back
  Ref<Renderer> activeDoor;              // the one that is visible
  float startValue = 0;
  float currentValue = 0;  // 0 closed, 1 open

  // Replaces a movement that is still going on, whose callback is then not called.
  void AnimateDoor(float toValue, float time, Callback callback);
  virtual void UpdateDoorState() = 0;  // shows the door at `currentValue`

  void onCreated() override;
  static void describe(Type<AnimatedDoor>& type);

 protected:
  void ShowFront(bool front, bool back);

 private:
  Routine Swing(float toValue, float time, Callback callback);
  RoutineHandle swinging;
};

}  // namespace nibbets
