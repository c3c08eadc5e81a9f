/*
 * Fills the row of one golf level and, on a click, passes the stored number to the golf game if it
 * is running.
 */
#include "tools/qa/cheats/GolfLevelTestItem.h"

#include "game/minigames/golf/GameManager.h"

namespace nibbets {

void GolfLevelTestItem::describe(Type<GolfLevelTestItem>& type) { type.base<CheatRow>().field("playButton", &GolfLevelTestItem::playButton); }

void GolfLevelTestItem::Init(const std::string& name, int number) {
  levelNumber = number;
  ShowName(name);
  // A null sprite switches the picture object off.
  ShowPicture(nullptr);
  playButton->onClick.add(this, &GolfLevelTestItem::PlayLevel);
}

void GolfLevelTestItem::PlayLevel() {
  if (Golf::GameManager::Instance) Golf::GameManager::Instance->DebugLevelPlay(levelNumber);
}

}  // namespace nibbets
