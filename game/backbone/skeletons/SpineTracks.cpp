/*
 * Drives a skeleton's animation state by track index. Each index has a SpineTrack, made on first
 * use, which keeps the current entry and a time scale. Setting an animation hands the new entry to
 * that SpineTrack, while stopping or resetting works on the state directly.
 */
#include "game/backbone/skeletons/SpineTracks.h"

namespace nibbets {

void SpineTrack::setAnimation(Ref<TrackEntry> entry) {
  track = entry;
  // Applies the kept scale again, so that a speed chosen earlier carries over to the new entry.
  Apply(timeScale);
}

void SpineTrack::setTimeScale(float scale) {
  timeScale = scale;
  Apply(scale);
}

std::shared_ptr<SpineTrack> SpineAnimationsController::GetTrackByIndex(int ind) {
  // A reference into the map, so the assignment below stores the new SpineTrack.
  auto& track = tracks[ind];
  if (track) return track;
  track = std::make_shared<SpineTrack>(ind);
  track->setAnimation(State()->addEmpty(ind, 0));
  return track;
}

Ref<TrackEntry> SpineAnimationsController::AddToPlaySequence(const SpineAni& animation, bool loop, float delay) {
  return AddToPlaySequence(animation.referenceAnimation, animation.index, loop, delay);
}

Ref<TrackEntry> SpineAnimationsController::AddToPlaySequence(AnimationReference animation, int trackIndex, bool loop, float delay) {
  // Called for its side effect: on first use the track gets its SpineTrack and an empty entry, and
  // the animation queues behind that.
  GetTrackByIndex(trackIndex);
  return State()->add(trackIndex, std::move(animation), loop, delay);
}

Ref<TrackEntry> SpineAnimationsController::SetAnimation(const SpineAni& animation, bool loop) {
  return SetAnimation(animation.referenceAnimation, animation.index, loop);
}

Ref<TrackEntry> SpineAnimationsController::SetAnimation(AnimationReference animation, int trackIndex, bool loop) {
  const auto track = GetTrackByIndex(trackIndex);
  track->setAnimation(State()->set(trackIndex, std::move(animation), loop));
  return track->track;
}

Ref<TrackEntry> SpineAnimationsController::SetAnimation(const std::string& name, int trackIndex, bool loop) {
  const auto track = GetTrackByIndex(trackIndex);
  track->setAnimation(State()->set(trackIndex, name, loop));
  return track->track;
}

Ref<TrackEntry> SpineAnimationsController::PlayEmptyAnimation(int trackIndex) {
  return State() ? State()->setEmpty(trackIndex, 0) : Ref<TrackEntry>();
}

void SpineAnimationsController::StopCurrentAnimation(int trackIndex) {
  if (State()) State()->clear(trackIndex);
}

// Clearing a track leaves the skeleton in its last pose. Going back to the set-up pose removes
// what that track has left, and advancing lets the remaining tracks pose the skeleton again.
void SpineAnimationsController::Settle() {
  if (const auto skeleton = skeletonAnimation->skeleton()) skeleton->setToSetUpPose();
  skeletonAnimation->advance(Time::delta());
}

// The track must be cleared before settling, or its animation would be applied once more.
void SpineAnimationsController::ResetTrack(int track) {
  StopCurrentAnimation(track);
  Settle();
  if (State()) State()->addEmpty(track, 0);
}

void SpineAnimationsController::RemoveAnimation(const SpineAni& animation) {
  StopCurrentAnimation(animation.index);
  const auto track = GetTrackByIndex(animation.index);
  Settle();
  // Unlike `ResetTrack`, this also gives the empty entry to the SpineTrack, which then no longer
  // holds the removed animation's entry.
  track->setAnimation(State()->addEmpty(animation.index, 0));
}

// Needs an existing state, whereas removal tolerates a missing one. Keep the returned token, as
// `RemoveListener` finds the listener by it.
HandlerToken SpineAnimationsController::AddListener(Listener eventDelegate) { return State()->onEvent.add(std::move(eventDelegate)); }

void SpineAnimationsController::RemoveListener(HandlerToken eventDelegate) {
  if (State()) State()->onEvent.remove(eventDelegate);
}

}  // namespace nibbets
