#pragma once

#include "tools/qa/cheats/CheatRow.h"

namespace nibbets {

// The row of a golf level, with a button that starts the level at once.
class GolfLevelTestItem : public CheatRow {
 public:
  Ref<Button> playButton;

  void Init(const std::string& name, int number);
  void PlayLevel();
  static void describe(Type<GolfLevelTestItem>& type);

 private:
  int levelNumber = 0;  // from 0
};

}  // namespace nibbets
