#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Knows the stories and plays them. There is one in the house.
class StoryTimeManager : public Component {
 public:
  static inline Single<StoryTimeManager> Instance;
  static inline StaticEvent<std::string> OnStoryTimeStarted, OnStoryTimeFinished, OnStoryTimeUnlocked;  // with the story's key
  static inline StaticEvent<> OnStoryTimeManagerLoad;

  bool isStoryTimePlaying = false;
  bool isStoryTimeStarting = false;

  // Also where there are no stories at all.
  static bool IsPlaying() { return Instance && Instance->isStoryTimePlaying; }

  void onStarted() override { Instance.claim(this); }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
