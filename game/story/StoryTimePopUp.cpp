#include "game/story/StoryTimePopUp.h"

#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimeUI.h"

namespace nibbets {
namespace {
constexpr float kPausedTimeScale = 0.1f;
constexpr const char* kSounds = "SFXVolume";
constexpr float kSilent = -80;  // decibels
}  // namespace

void StoryTimePopUp::describe(Type<StoryTimePopUp>& type) {
  using P = StoryTimePopUp;
  type.base<UserInterfaceBase>().field("storyTimeUI", &P::storyTimeUI).field("clickSound", &P::clickSound);
  type.method("ClickResumeButton", &P::ClickResumeButton).method("ClickSkipButton", &P::ClickSkipButton).method("ClickSound", &P::ClickSound);
}

void StoryTimePopUp::onStarted() {
  StoryTimeManager::OnStoryTimeStarted.add(this, &StoryTimePopUp::OnStoryTimeStarted);
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add(this, &StoryTimePopUp::OnCoverChanged);
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void StoryTimePopUp::onDestroyed() {
  if (isOpen()) Pause(false);
}

void StoryTimePopUp::OnStoryTimeStarted(const std::string&) { flowMachine = StoryTimeManager::Instance->activeFlowMachine; }

// Resumes the story when the cover begins to close: in the slowed time of the pause, the screen would stay dark for very long.
void StoryTimePopUp::OnCoverChanged(TransitionState state) {
  if (state == TransitionState::AnimateOutStart && (isOpen() || isMoving())) ClickResumeButton();
}

// ---- Time runs at its normal speed as soon as the window begins to close

void StoryTimePopUp::setOpen(bool open) {
  UserInterfaceBase::setOpen(open);
  if (open) Pause(true);
}

void StoryTimePopUp::TweenClose() {
  Pause(false);
  UserInterfaceBase::TweenClose();
}

void StoryTimePopUp::TweenCloseInMotion() {
  Pause(false);
  UserInterfaceBase::TweenCloseInMotion();
}

void StoryTimePopUp::Pause(bool pause) {
  Time::setScale(pause ? kPausedTimeScale : 1);
  MuteSounds(pause);
  if (pause)
    Hush::BeginEverywhere(this);  // the machines of the house
  else
    Hush::End();
}

// Rain and running water are silent during the pause; the music goes on.
void StoryTimePopUp::MuteSounds(bool mute) {
  if (!SoundManager::Instance) return;
  auto& mixer = *SoundManager::Instance->GetStoryMixer();
  if (mute && !soundsBefore) {
    soundsBefore = mixer.get(kSounds);
    mixer.set(kSounds, kSilent);
  } else if (!mute && soundsBefore) {
    mixer.set(kSounds, *soundsBefore);
    soundsBefore.reset();
  }
}

// ---- The buttons

void StoryTimePopUp::ClickResumeButton() {
  storyTimeUI->EnablePauseButton(StoryTimeManager::IsPlaying());
  Close();
}

void StoryTimePopUp::ClickSkipButton() {
  Log::info("SKIP!!");
  Close();
  if (flowMachine) flowMachine->triggerCustomEvent(SKIP_EVENT);
  StoryTimeManager::Instance->EndSoon();
}

void StoryTimePopUp::ClickSound() { SoundManager::Play(&clickSound); }

}  // namespace nibbets
