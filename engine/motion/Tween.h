#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/motion/Ease.h"

namespace engine {

class SceneObject;

// A value on its way to another one. This is only a handle: copy it, keep it, forget it; what is done to a tween that
// has ended, or to none, has no effect. `tween(object)` in TweenMaker.h starts them.
//
// The first step comes with the next tween phase, never inside the starting call. The last step writes the exact end
// value, then the completion runs. A tween goes on while its object is inactive and ends silently when that dies.
class Tween {
 public:
  Tween() = default;
  explicit Tween(int id) : id_(id) {}

  int id() const { return id_; }  // never used twice; -1 for none
  bool isRunning() const;         // also while paused

  Tween& ease(Ease ease);
  // To the end value and back on the same way, for ever; each way lasts the duration.
  Tween& thereAndBack();
  Tween& onStep(std::function<void()> call);  // after each change
  Tween& onComplete(std::function<void()> call);

  // The value stays where it is, and the completion never runs.
  void cancel();
  void pause();
  void resume();

  bool operator==(const Tween&) const = default;

 private:
  int id_ = -1;
};

// All tweens that run, in the order in which they were started: of several on one value the last one wins.
class Tweens {
 public:
  // `apply` gets how far the value has come: 0 at its start, exactly 1 at its end, a little beyond with some easings.
  static Tween start(Ref<SceneObject> owner, float duration, std::function<void(float)> apply);

  // Does nothing when the tween belongs to another object.
  static void cancel(const Ref<SceneObject>& owner, Tween tween);
  static void cancelAll(const Ref<SceneObject>& owner);

  static std::size_t count();
  static void advance();  // for the frame loop
};

}  // namespace engine
