#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/motion/Ease.h"

namespace engine {

class SceneObject;

// A value that moves to another one over time. This class is only a handle to copy, keep or forget: calls on a tween
// that has ended, or on a default one, have no effect. `tween(object)` in TweenMaker.h starts tweens.
//
// The first step comes with the next tween phase, never inside the starting call. The last step writes the exact end
// value, then the completion runs. A tween goes on while its object is inactive, and ends without its completion when
// the object is destroyed.
class Tween {
 public:
  Tween() = default;
  explicit Tween(int id) : id_(id) {}

  int id() const { return id_; }  // never used twice; -1 for a default tween
  bool isRunning() const;         // also while paused

  Tween& ease(Ease ease);
  // Moves to the end value and back again, forever; each way lasts the duration.
  Tween& thereAndBack();
  Tween& onStep(std::function<void()> call);  // after each change of the value
  Tween& onComplete(std::function<void()> call);

  // Leaves the value where it is; the completion never runs.
  void cancel();
  void pause();
  void resume();

  bool operator==(const Tween&) const = default;

 private:
  int id_ = -1;
};

// All running tweens, in the order in which they were started: when several change the same value, the last one wins.
class Tweens {
 public:
  // `apply` gets the share of the way: 0 at the start, exactly 1 at the end, a little beyond with some easings.
  static Tween start(Ref<SceneObject> owner, float duration, std::function<void(float)> apply);

  // Does nothing when the tween belongs to another object.
  static void cancel(const Ref<SceneObject>& owner, Tween tween);
  static void cancelAll(const Ref<SceneObject>& owner);

  static std::size_t count();
  static void advance();  // for the frame loop
};

}  // namespace engine
