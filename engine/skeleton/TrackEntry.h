#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/skeleton/Animation.h"

namespace engine {

class AnimationState;

// One animation on one track, from the call that starts it until it has faded out.
class TrackEntry : public Mortal {
 public:
  TrackEntry(std::shared_ptr<const Animation> animation, int track, bool loops, float mix)
      : animation(std::move(animation)), track(track), loops(loops), mixDuration(mix) {}

  const std::shared_ptr<const Animation> animation;
  const int track;
  bool loops;
  float timeScale = 1;  // 0: paused
  float alpha = 1;      // its weight over the lower tracks
  float mixDuration;    // seconds in which it fades in over what the track showed before

  // Raised when the animation starts, when it or one pass of its loop ends, when it leaves its track, and when it
  // reaches an event.
  Event<> onStart, onComplete, onEnd;
  Event<SkeletonEvent> onEvent;

  float length() const { return animation->length; }
  float trackTime() const { return static_cast<float>(trackTime_); }  // goes on while the last pose is held
  float animationTime() const;                                        // within the present pass
  bool isComplete() const { return !loops && trackTime_ >= animation->length && started_; }
  int completions() const { return completions_; }

 private:
  friend class AnimationState;

  bool isEmpty_ = false;  // has no keys, so that the previous animation fades out
  bool started_ = false;
  bool listed_ = true;  // on its track, not yet replaced
  // In double precision, since a creature may stand idle for hours: rounding would lose the end of a pass.
  double trackTime_ = 0;
  double passTime_ = 0;  // time since the present pass of a loop began
  float passed_ = -1;    // events up to this time of the pass have been raised; -1: not even those at 0
  float mixTime_ = 0;
  double switchAt_ = 0;  // while the entry waits: the track time of the entry before it at which it starts
  int completions_ = 0;
  std::shared_ptr<TrackEntry> from_;  // the entry that still fades out
};

}  // namespace engine
