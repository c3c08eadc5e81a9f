/*
 * Keeps the states of all buildings on the map: it restores them from one saved text, opens
 * further levels as others are finished, and writes the text again after a change. At the start,
 * damaged levels are removed, the rest are sorted by position and indexed, and only then are saved
 * states applied. A finished level comes back through the callback in `LoadLevel`, which refreshes
 * the map and saves.
 */
#include "game/minigames/constructor/LevelMapManager.h"

#include <sstream>

#include "engine/text/NumberText.h"
#include "framework/saving/SavedData.h"
#include "game/minigames/constructor/GameManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets::ConstructorMinigame {

void LevelMapManager::onCreated() {
  if (!Instance.claim(this)) return;
  ComplainOfForgottenPlaces();
  // Has to run before `OrderLevels`, because the dictionary stores positions in `levels` that a
  // removal would shift, and before `ReadSaveData`, which must know the closed indices.
  CloseDamagedLevels();
  OrderLevels();
  // `LevelData` assets outlive the scene, so their states may still be those of another player.
  for (auto& level : levels) level->Forget();
  // Needs the dictionary from `OrderLevels`, and comes after `Forget`, which would otherwise wipe
  // the states just read.
  ReadSaveData();
  if (RefreshActiveLevels()) WriteSaveData();
}

void LevelMapManager::ComplainOfForgottenPlaces() const {
  for (auto& place : object->getAllInChildren<MapLevel>(Inactive::Include))
    if (std::ranges::find(levels, place) == levels.end())
      Log::error("LevelMapManager - \"" + place->object->name + "\" is not among the \"levels\" of \"" + object->name + "\", so nobody can open it");
}

// Takes levels without a readable file off the map. Their saved states are kept, so that players do not lose these buildings.
void LevelMapManager::CloseDamagedLevels() {
  std::erase_if(levels, [this](auto& level) {
    if (level->levelData && !level->levelData->activeBlocks.empty()) return false;
    Log::error("LevelMapManager - there is nothing to build at \"" + level->object->name + "\"");
    level->object->setActive(false);
    // Creates an empty entry that marks the index as closed. `ReadRecord` fills it with the saved
    // text if there is one.
    recordsOfClosedLevels[level->levelIndex];
    return true;
  });
}

void LevelMapManager::OrderLevels() {
  std::stable_sort(levels.begin(), levels.end(), [](auto& a, auto& b) { return a->transform->position().x < b->transform->position().x; });
  // `emplace` keeps the first entry, so of two levels with the same index the left one receives
  // the saved state.
  for (std::size_t i = 0; i < levels.size(); ++i)
    if (!levelIdentifierDictionary.emplace(levels[i]->levelIndex, i).second)
      Log::error("Map levels have multiple of ID " + std::to_string(levels[i]->levelIndex));
}

void LevelMapManager::LoadLevel(Ref<LevelData> levelData, std::function<void(bool)> onComplete) {
  GameManager::Instance->LoadLevel(levelData, [self = Ref<LevelMapManager>(this), onComplete = std::move(onComplete)](bool success) {
    // Runs first, because the callback from `MapLevel` marks the level as completed. Only then can
    // the refresh give its place to another level and the save contain both changes.
    onComplete(success);
    if (!success || !self) return;
    self->RefreshActiveLevels();
    self->WriteSaveData();
  });
}

// Opens levels from left to right until `MaxActiveLevels` can be played. Levels that are open already are never closed.
bool LevelMapManager::RefreshActiveLevels() {
  int budget = MaxActiveLevels;
  bool changed = false;
  for (auto& level : levels) {
    // Places that open for an advertisement and finished buildings take no share of the budget.
    // For Completed, Available, Locked, Locked, Locked the budget goes from 3 to 2 at the open
    // level, the next two are opened, and the last stays locked.
    if (level->OpensForAd() || level->GetState() == LevelState::Completed) continue;
    if (level->GetState() == LevelState::Locked) {
      if (budget < 1) continue;
      level->SetState(LevelState::Available);
      changed = true;
    }
    --budget;
  }
  PointOutNext();
  return changed;
}

void LevelMapManager::PointOutNext() {
  const auto next =
      std::find_if(levels.begin(), levels.end(), [](auto& level) { return level->GetState() == LevelState::Available && !level->OpensForAd(); });
  // At most one building hops. If none qualifies, `next` is the end iterator and every building is
  // told to stop.
  for (auto level = levels.begin(); level != levels.end(); ++level) (*level)->SetNext(level == next);
}

// ---- Saved as "index;state|index;state"

void LevelMapManager::ReadSaveData() {
  std::istringstream text(SavedData::GetString(LevelSavedataKey));
  // The text "4;1|7;0" gives the records "4;1" and "7;0". A bad record is only logged, and the
  // others are still read.
  for (std::string record; std::getline(text, record, '|');)
    if (!ReadRecord(record)) Log::warning("LevelMapManager - \"" + record + "\" is no level of the map and its state");
}

bool LevelMapManager::ReadRecord(const std::string& record) {
  const auto middle = record.find(';');
  if (middle == std::string::npos) return false;
  const auto index = NumberText::tryParse<int>(record.substr(0, middle)), state = NumberText::tryParse<int>(record.substr(middle + 1));
  if (!index || !state || *state < 0 || *state > 3) return false;
  if (const auto closed = recordsOfClosedLevels.find(*index); closed != recordsOfClosedLevels.end()) {
    closed->second = record;
    return true;
  }
  const auto known = levelIdentifierDictionary.find(*index);
  if (known == levelIdentifierDictionary.end()) return false;
  // A saved 2 is read as `Locked`; 0, 1 and 3 are cast directly.
  levels[known->second]->SetState(*state == 2 ? LevelState::Locked : static_cast<LevelState>(*state));
  return true;
}

void LevelMapManager::WriteSaveData() const {
  std::string text;
  for (auto& level : levels)
    text += (text.empty() ? "" : "|") + std::to_string(level->levelIndex) + ';' + std::to_string(static_cast<int>(level->GetState()));
  for (auto& [index, record] : recordsOfClosedLevels)
    if (!record.empty()) text += '|' + record;
  SavedData::SetString(LevelSavedataKey, text);
}

void LevelMapManager::TrackLevelCompleteEvent(const MapLevel& level) const {
  // `MapLevel` calls this before it marks the finished level, so the count covers the buildings
  // completed earlier: the first one sends 0.
  const auto completed = std::count_if(levels.begin(), levels.end(), [](auto& level) { return level->GetState() == LevelState::Completed; });
  AnalyticsWrapper::Firebase_TrackEvent("constructor_level_completed", {{"name", std::to_string(completed)}});
  AnalyticsWrapper::KivoPulse_TrackEvent("constr_level_clear", "", "", std::to_string(level.levelIndex));
}

void LevelMapManager::describe(Type<LevelMapManager>& type) { type.field("levels", &LevelMapManager::levels).order(Hook::Created, 50); }

}  // namespace nibbets::ConstructorMinigame
