/*
 * Lets game code play skeleton animations by track number through one interface, with a general
 * implementation and a variant for windows. `SpineTrack` pairs a track number with the entry
 * playing there and the speed wanted for it. The controller keeps its track objects in a map by
 * number and reaches the animation state through its skeleton, which may be absent.
 */
#pragma once

#include <map>

#include "engine/skeleton/Skeletal.h"
#include "framework/Prelude.h"

namespace nibbets {

using AnimationReference = std::shared_ptr<const Animation>;

// One track of a skeleton. It can be paused, continued and slowed down; its speed also applies to the animations that
// play there later.
class SpineTrack {
 public:
  explicit SpineTrack(int index) : index(index) {}
  Ref<TrackEntry> track;
  // Being const, it rules out assigning one track to another; the controller therefore handles
  // tracks by pointer.
  const int index;
  float timeScale = 1;

  void setAnimation(Ref<TrackEntry> entry);
  // Writes 0 to the entry and leaves `timeScale` alone, so that `continueT` can restore it: with a
  // `timeScale` of 1.5 the entry goes to 0 and then back to 1.5.
  void pause() { Apply(0); }
  void continueT() { Apply(timeScale); }
  void setTimeScale(float scale);

 private:
  // Const because it changes the entry and not the track's own speed. Without an entry it does
  // nothing.
  void Apply(float speed) const {
    if (track) track->timeScale = speed;
  }
};

// An animation and the track on which it plays.
struct SpineAni {
  // Leaves `refAniName` empty, while the constructor by name leaves `referenceAnimation` null.
  // Code that reads a `SpineAni` has to find out which of the two is set.
  SpineAni(AnimationReference anim, int ind) : referenceAnimation(std::move(anim)), index(ind) {}
  SpineAni(std::string name, int ind) : refAniName(std::move(name)), index(ind) {}
  AnimationReference referenceAnimation;
  std::string refAniName;
  int index;
};

// The game's access to a skeleton, in the world or in a window.
class ISpineAnimationsController {
 public:
  using Listener = std::function<void(const Ref<TrackEntry>&, const SkeletonEvent&)>;
  virtual ~ISpineAnimationsController() = default;

  virtual std::shared_ptr<SpineTrack> GetTrackByIndex(int ind) = 0;
  virtual Ref<TrackEntry> AddToPlaySequence(const SpineAni& animation, bool loop, float delay) = 0;
  virtual Ref<TrackEntry> AddToPlaySequence(AnimationReference animation, int trackIndex, bool loop, float delay) = 0;
  virtual void RememberEntry(Ref<TrackEntry> entry) = 0;
  virtual Ref<TrackEntry> SetAnimation(const SpineAni& animation, bool loop) = 0;
  virtual Ref<TrackEntry> SetAnimation(AnimationReference animation, int trackIndex, bool loop) = 0;
  virtual Ref<TrackEntry> SetAnimation(const std::string& name, int trackIndex, bool loop) = 0;
  virtual Ref<TrackEntry> PlayEmptyAnimation(int trackIndex) = 0;
  virtual void StopCurrentAnimation(int trackIndex) = 0;
  virtual void RemoveAnimation(const SpineAni& animation) = 0;
  virtual void ResetTrack(int track) = 0;
  virtual SpineAni AddRef(AnimationReference refAni, int trackInd) = 0;
  // Keep the token: a `std::function` cannot be compared with another one, so the token is what
  // identifies the listener to `RemoveListener`.
  virtual HandlerToken AddListener(Listener eventDelegate) = 0;
  virtual void RemoveListener(HandlerToken eventDelegate) = 0;
};

class SpineAnimationsController : public ISpineAnimationsController {
 public:
  explicit SpineAnimationsController(Ref<Skeletal> skeletonAnimation) : skeletonAnimation(skeletonAnimation) {}

  std::shared_ptr<SpineTrack> GetTrackByIndex(int ind) override;
  Ref<TrackEntry> AddToPlaySequence(const SpineAni& animation, bool loop, float delay) override;
  Ref<TrackEntry> AddToPlaySequence(AnimationReference animation, int trackIndex, bool loop, float delay) override;
  // Holds one entry at a time; a new one replaces the last.
  void RememberEntry(Ref<TrackEntry> entry) override { trackableEntry = entry; }
  Ref<TrackEntry> SetAnimation(const SpineAni& animation, bool loop) override;
  Ref<TrackEntry> SetAnimation(AnimationReference animation, int trackIndex, bool loop) override;
  Ref<TrackEntry> SetAnimation(const std::string& name, int trackIndex, bool loop) override;
  Ref<TrackEntry> PlayEmptyAnimation(int trackIndex) override;
  void StopCurrentAnimation(int trackIndex) override;
  void RemoveAnimation(const SpineAni& animation) override;
  void ResetTrack(int track) override;
  // Only pairs the two values; the controller itself does not change.
  SpineAni AddRef(AnimationReference refAni, int trackInd) override { return {std::move(refAni), trackInd}; }
  HandlerToken AddListener(Listener eventDelegate) override;
  void RemoveListener(HandlerToken eventDelegate) override;

 protected:
  // Asks the skeleton at each call and keeps no copy of the state. The result is empty without a
  // skeleton, so test it before use.
  Ref<AnimationState> State() const { return skeletonAnimation ? skeletonAnimation->state() : Ref<AnimationState>(); }
  void Settle();
  Ref<Skeletal> skeletonAnimation;

 private:
  // Shared pointers, so whoever holds a track keeps it alive even after it has left the map.
  std::map<int, std::shared_ptr<SpineTrack>> tracks;
  Ref<TrackEntry> trackableEntry;
};

// In windows, an empty animation waits until the one before it has ended.
class SpineUIAnimationsController : public SpineAnimationsController {
 public:
  using SpineAnimationsController::SpineAnimationsController;
  // Without a state nothing is queued and the returned entry is empty.
  Ref<TrackEntry> PlayEmptyAnimation(int trackIndex) override { return State() ? State()->addEmpty(trackIndex, 0) : Ref<TrackEntry>(); }
};

}  // namespace nibbets
