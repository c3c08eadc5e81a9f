#pragma once

#include "framework/Prelude.h"

namespace nibbets {

class StoryTimePopUp;

// The interface during a story: only a button that pauses it.
class StoryTimeUI : public Component {
 public:
  Ref<SceneObject> pauseButton;
  Ref<StoryTimePopUp> storyTimePopUp;

  void OnPauseButtonClick();
  void EnablePauseButton(bool enable) { pauseButton->setActive(enable); }

  void onStarted() override;
  static void describe(Type<StoryTimeUI>& type);

 private:
  void OnStoryTimeStarted(const std::string&) { EnablePauseButton(true); }
  void OnStoryTimeFinished(const std::string&) { EnablePauseButton(false); }
};

}  // namespace nibbets
