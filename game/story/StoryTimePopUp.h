#pragma once

#include "engine/flow/FlowMachine.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

class StoryTimeUI;

// The pause window of a story: time is slowed down as long as it is open. Its buttons resume the story or skip it to its end.
// The window's object has to be active when the house opens; it then hides by itself.
class StoryTimePopUp : public UserInterfaceBase {
 public:
  static constexpr const char* SKIP_EVENT = "SkipStoryTime";

  Ref<StoryTimeUI> storyTimeUI;
  SoundItem clickSound;
  Ref<FlowMachine> flowMachine;  // the graph of the latest story

  void setOpen(bool open) override;
  void TweenClose() override;
  void TweenCloseInMotion() override;
  void ClickResumeButton();
  void ClickSkipButton();
  void ClickSound();

  void onStarted() override;
  void onDestroyed() override;
  static void describe(Type<StoryTimePopUp>& type);

 private:
  void OnStoryTimeStarted(const std::string&);
  void OnCoverChanged(TransitionState state);
  void Pause(bool pause);
  void MuteSounds(bool mute);

  std::optional<float> soundsBefore;  // volume of the story's sounds before the pause, in decibels
};

}  // namespace nibbets
