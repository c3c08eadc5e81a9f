#pragma once

#include "tools/qa/cheats/CheatRow.h"

namespace nibbets {

// The row of a story, with buttons that play the story at once or mark it as finished.
class StoryTimeTestItem : public CheatRow {
 public:
  Ref<Button> startButton, finishedButton;

  void Init(const std::string& storyKey, bool isFinished, bool isLive);
  static void describe(Type<StoryTimeTestItem>& type);

 private:
  void OnStart();
  static bool NothingLiesOverIt();
  void OnFinished();
  void OnStoryTimeFinished(std::string key);
  std::string storyTime;
};

}  // namespace nibbets
