#pragma once

#include "engine/flow/FlowMachine.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

class StoryTimeUI;

// The pause of a story: as long as this window is open the house all but stands still. From here the story goes on, or is
// skipped to its end. It has to be active when the house opens, and then hides by itself.
class StoryTimePopUp : public UserInterfaceBase {
 public:
  static constexpr const char* SKIP_EVENT = "SkipStoryTime";

  Ref<StoryTimeUI> storyTimeUI;
  SoundItem clickSound;
  Ref<FlowMachine> flowMachine;  // of the latest story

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
};

}  // namespace nibbets
