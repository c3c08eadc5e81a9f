#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/skeleton/Animation.h"

namespace engine {

class AnimationState;

// One animation on one track, from the call that put it there until it has faded out.
class TrackEntry : public Mortal {
 public:
  TrackEntry(std::shared_ptr<const Animation> animation, int track, bool loops, float mix)
      : animation(std::move(animation)), track(track), loops(loops), mixDuration(mix) {}

  const std::shared_ptr<const Animation> animation;
  const int track;
  bool loops;
  float timeScale = 1;  // 0: paused
  float alpha = 1;      // how much of it is laid over the lower tracks
  float mixDuration;    // the fade from what the track showed before; counts until the first advance

  // In the order in which they happen: it begins; its passes end; it has left its track; it reaches an event.
  Event<> onStart, onComplete, onEnd;
  Event<SkeletonEvent> onEvent;

  float length() const { return animation->length; }
  float trackTime() const { return static_cast<float>(trackTime_); }  // runs on while the last pose is held
  float animationTime() const;                                        // within the pass
  bool isComplete() const { return !loops && trackTime_ >= animation->length && started_; }
  int completions() const { return completions_; }

 private:
  friend class AnimationState;

  bool isEmpty_ = false;  // shows nothing, so that what was before fades out
  bool started_ = false;
  bool listed_ = true;  // on its track, not yet replaced
  // A creature may stand idle for hours: single precision would lose the end of a pass.
  double trackTime_ = 0;
  double passTime_ = 0;  // of a loop: since its present pass began
  float passed_ = -1;    // up to here in this pass its events were told; -1: not even those at 0
  float mixTime_ = 0;
  double switchAt_ = 0;  // when waiting: the track time of the one before at which this one takes over
  int completions_ = 0;
  std::shared_ptr<TrackEntry> from_;  // still fading out
};

}  // namespace engine
