#include "game/story/StoryTimeUI.h"

#include "game/backbone/SceneTransitionManager.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePopUp.h"

namespace nibbets {

void StoryTimeUI::describe(Type<StoryTimeUI>& type) {
  type.field("pauseButton", &StoryTimeUI::pauseButton).field("storyTimePopUp", &StoryTimeUI::storyTimePopUp);
  type.method("OnPauseButtonClick", &StoryTimeUI::OnPauseButtonClick);
}

void StoryTimeUI::onStarted() {
  StoryTimeManager::OnStoryTimeStarted.add(this, &StoryTimeUI::OnStoryTimeStarted);
  StoryTimeManager::OnStoryTimeFinished.add(this, &StoryTimeUI::OnStoryTimeFinished);
  EnablePauseButton(false);
}

// Ignores taps while the house is covered: they reach the pause button through the cover, where the player cannot see it.
void StoryTimeUI::OnPauseButtonClick() {
  if (SceneTransitionManager::Instance->State() != TransitionState::AnimateInDone) return;
  storyTimePopUp->Open();
  EnablePauseButton(false);
}

}  // namespace nibbets
