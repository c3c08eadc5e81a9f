/*
 * Turns two speeds, the wanted and the actual one, into movements on the body track. In each
 * update `Due` decides whether the change calls for braking, turning or dashing off; if so,
 * `PlayExtra` plays these in a row, and otherwise a looping movement is chosen by the actual
 * speed. `isPlayingExtraAnimations` keeps the loop from cutting into the extra ones, and
 * `previousIndex` keeps the same loop from restarting. Apart from that, events in the animations
 * reach `Hear`, which makes step sounds and calls the callbacks.
 */
#include "game/creatures/bodies/WalkController.h"

#include <cmath>

#include "engine/draw/ParticleSystem.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/bodies/Smoke.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void WalkController::describe(Type<WalkController>& type) {
  using W = WalkController;
  type.field("stayRefs", &W::stayRefs).field("walkRightRefs", &W::walkRightRefs).field("walkLeftRefs", &W::walkLeftRefs);
  type.field("runRightRefs", &W::runRightRefs).field("runLeftRefs", &W::runLeftRefs);
  type.field("stopRightRefs", &W::stopRightRefs).field("stopLeftRefs", &W::stopLeftRefs);
  type.field("startRightRefs", &W::startRightRefs).field("startLeftRefs", &W::startLeftRefs);
  type.field("turnRightRefs", &W::turnRightRefs).field("turnLeftRefs", &W::turnLeftRefs);
  type.field("thresholdForStopping", &W::thresholdForStopping).field("minTimeScale", &W::minTimeScale).field("smokeTemplate", &W::smokeTemplate);
  type.field("footStepSounds", &W::footStepSounds).field("playFootStepSounds", &W::playFootStepSounds);
  type.field("stopSpeed", &W::stopSpeed).field("startSpeed", &W::startSpeed).field("runSpeed", &W::runSpeed);
}

void WalkController::Init(Callback step, Callback slide, bool bird) {
  // Stored before the lists are filled and the listener is added, so that the first event finds
  // them in place.
  onStep = std::move(step);
  onSlide = std::move(slide);
  isBird = bird;
  Init();
}

void WalkController::Init() {
  BaseAnimationController::Init();
  AddRefs(stays, stayRefs, TrackBody);
  AddRefs(walkRights, walkRightRefs, TrackBody);
  AddRefs(walkLefts, walkLeftRefs, TrackBody);
  AddRefs(runRights, runRightRefs, TrackBody);
  AddRefs(runLefts, runLeftRefs, TrackBody);
  AddRefs(stopRights, stopRightRefs, TrackBody);
  AddRefs(stopLefts, stopLeftRefs, TrackBody);
  AddRefs(startRights, startRightRefs, TrackBody);
  AddRefs(startLefts, startLeftRefs, TrackBody);
  AddRefs(turnRights, turnRightRefs, TrackBody);
  AddRefs(turnLefts, turnLeftRefs, TrackBody);
  Listen([this](const std::string& event) { Hear(event); });
}

// With the default speeds, going from 2 to -2 is a change of 4 and makes all three due: 2 is above
// half of `runSpeed`, the signs differ, and the target reaches `runSpeed`. From 0 to 2 just
// `starts` is due, since standing has no side to turn from.
WalkController::Extra WalkController::Due(float target, float current) const {
  const float change = std::abs(current - target);
  return {.stops = std::abs(current) > runSpeed / 2 && change > stopSpeed,
          .turns = (target < 0 && current > 0) || (current < 0 && target > 0),
          .starts = std::abs(target) >= runSpeed && change > startSpeed};
}

// The sign gives the side and the size the pace. With a `runSpeed` of 2, a speed of 0.8 gives 1,
// exactly 1 gives 2, and -1.5 gives -2.
int WalkController::MovementIndex(float speed) const {
  if (speed == 0) return 0;
  const int pace = std::abs(speed) < runSpeed / 2 ? 1 : 2;
  return speed > 0 ? pace : -pace;
}

WeightedAnimList& WalkController::Movement(int index) {
  if (index == 0) return stays;
  if (index > 0) return index == 1 ? walkRights : runRights;
  return index == -1 ? walkLefts : runLefts;
}

// Returns the time scale of the movement. The legs of a walk get faster up to half of `runSpeed`; from there the creature
// runs, and its legs start slowly again.
float WalkController::Rate(float speed) const {
  // With a `runSpeed` of 2 and a `minTimeScale` of 0.4, a speed of 0.5 gives 0.5, 1 gives 1, 1.1
  // falls back to 0.4, and 1.5 gives 0.5 again.
  const float half = runSpeed / 2;
  if (half <= 0) return 1;
  const float above = std::abs(speed) > half ? std::abs(speed) - half : std::abs(speed);
  return std::min(1.f, std::max(minTimeScale, above / half));
}

void WalkController::UpdateMovementAnimation(float target, float current) {
  if (!trackEntry) isPlayingExtraAnimations = false;  // another movement replaced the extra one, so `onComplete` never comes
  const auto due = Due(target, current);
  // The speeds usually stay apart for many frames, so without the flag the extra movements would
  // start afresh in each of them.
  if (due.any() && !isPlayingExtraAnimations) return PlayExtra(due, target, current);
  const int index = MovementIndex(current);
  if (index != previousIndex && !isPlayingExtraAnimations) {
    previousIndex = index;
    trackEntry = Play(Movement(index), true);
  }
  if (trackEntry) trackEntry->timeScale = Rate(current);
}

void WalkController::PlayExtra(Extra due, float target, float current) {
  bool isFirst = true;
  const auto next = [&](WeightedAnimList& list) {
    // The first movement replaces what plays and the others wait behind it. `trackEntry` ends up
    // as the last of them, so its completion stands for the whole row.
    trackEntry = isFirst ? Play(list, false) : Queue(list, false);
    isFirst = false;
  };
  if (due.stops) {
    next(current >= 0 ? stopRights : stopLefts);
    // Done before the next movement is added, while `trackEntry` is still the braking one, whose
    // length the smoke is to last.
    if (trackEntry) activeParticles = PuffSmoke(smokeTemplate, transform, trackEntry->length());
  }
  // Turning goes by the side to which the creature still moves, dashing off by the one to which it
  // wants to go.
  if (due.turns) next(current >= 0 ? turnRights : turnLefts);
  if (due.starts) next(target < 0 ? startLefts : startRights);

  // Matches no movement, so the next loop is played even if the pace is the same as before.
  previousIndex = kNone;
  isPlayingExtraAnimations = true;
  // The flag stays set in this case, and the next update clears it because there is no entry.
  if (!trackEntry) return;
  trackEntry->timeScale = 1;
  trackEntry->onComplete.add(this, [this, last = trackEntry] {
    // An earlier entry that completes late must not end a newer row of extra movements.
    if (trackEntry == last) isPlayingExtraAnimations = false;
  });
}

void WalkController::End(bool, Callback callback) {
  if (activeParticles) {
    // The smoke leaves the creature, so that it no longer moves along with it, and gives off no
    // new particles. `DestroySelf` still removes it when its time is up.
    activeParticles->transform->setParent({});
    if (const auto smoke = activeParticles->get<ParticleSystem>()) smoke->stop();
  }
  activeParticles = nullptr;
  previousIndex = kNone;
  isPlayingExtraAnimations = false;
  if (callback) callback();
}

void WalkController::Hear(const std::string& event) {
  if (event == "slide" && onSlide) onSlide();
  // A bird reacts to its own step event and ignores the common one, and other creatures do the
  // reverse.
  if (event == (isBird ? "birdstep" : "step")) Step();
}

void WalkController::Step() {
  if (playFootStepSounds && !footStepSounds.empty() && SoundManager::Instance) {
    // Steps go through the story's mixer while a story plays. If no "SFX" group is found, the
    // sound is played with an empty group.
    const auto mixer = StoryTimeManager::IsPlaying() ? SoundManager::Instance->GetStoryMixer() : SoundManager::Instance->GetMainMixer();
    const auto groups = mixer ? mixer->findGroups("SFX") : std::vector<Ref<AudioGroup>>();
    stepSound = SoundManager::PlayRandom(Ref<Transform>(transform), footStepSounds, false, groups.empty() ? Ref<AudioGroup>() : groups.front());
    if (stepSound) {
      // Small random changes keep repeated steps from sounding alike.
      stepSound->setPitch(Random::range(0.87f, 1.13f));
      stepSound->setVolume(Random::range(0.9f, 1.1f));
    }
  }
  // Called for silent steps as well, since it does not depend on the sound.
  if (onStep) onStep();
}

}  // namespace nibbets
