#include "game/minigames/BaseMinigameController.h"

#include <cctype>

#include "framework/TimeUtils.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/saving/SavedDataHelper.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/MinigameManager.h"

namespace nibbets {
namespace {
constexpr int kMostSeconds = 1'000'000'000;  // thirty years; beyond it the number is damaged
constexpr double kSavedAtOnce = 0, kSavedWithinASecond = 1;
}  // namespace

// What the picture shows as won is the player's, even if the game is killed in the next moment. Whatever changes within one
// frame is saved together, so that nothing is paid twice either.
void BaseMinigameController::onCreated() {
  SavedData::SetAutosaveTimeout(kSavedAtOnce);
  if (MinigameManager::Instance) MinigameManager::Instance->OnSetMinigameDebugComplete.add(this, &BaseMinigameController::OnDebugComplete);
}

void BaseMinigameController::onStarted() {
  gameplayTime = static_cast<float>(SavedDataHelper::ReadStep(GetGameplayTimeKey(minigameType), kMostSeconds, 0));
  auto& minigames = *MinigameManager::Instance;
  if (!minigames.IsMinigameBeenPlayed(minigameType)) minigames.SetMinigameIsPlayed(minigameType, true);
  if (!minigames.DidMinigameRestart()) GoogleAnalytics::TrackPageview(MinigameNameToReadable(NameOf(minigameType)));
}

// Also while the game's own time stands still.
void BaseMinigameController::onFrame() { gameplayTime += TimeUtils::capped_unscaled_delta_time(); }

void BaseMinigameController::onDestroyed() {
  SavedData::SetAutosaveTimeout(kSavedWithinASecond);
  if (MinigameManager::Instance) MinigameManager::Instance->OnSetMinigameDebugComplete.remove(this, &BaseMinigameController::OnDebugComplete);
}

void BaseMinigameController::EndGame(bool win) {
  EnableControls(false);
  win ? OnWinGame() : OnLoseGame();
}

bool BaseMinigameController::ExitMiniGame() {
  if (leaving) return true;
  SavedData::SetInt(GetGameplayTimeKey(minigameType), static_cast<int>(gameplayTime));
  return leaving = GameManager::Instance->ChangeScene(SceneTransitionManager::HOUSE_SCENE_NAME);
}

std::string BaseMinigameController::PlayersAnimal() {
  auto& animals = *AnimalManager::Instance;
  const auto& travelling = MinigameManager::Instance->GetTravellingNibbets();
  const bool goes = !travelling.empty() && animals.GetAnimalStage(travelling.front()) == AnimalManager::Adult;
  return goes ? travelling.front() : animals.data->animalDict.front().Key;
}

// Before anybody has hatched only testers get here. They see the first creature, which is no bird, as it will be.
std::string BaseMinigameController::PlayersSkin() {
  const auto& animals = *AnimalManager::Instance;
  const auto key = PlayersAnimal();
  return animals.GetAnimalStage(key) > AnimalManager::Egg ? animals.GetFullSkinName(key) : "animals/" + key;
}

std::string BaseMinigameController::GetGameplayTimeKey(Minigame minigame) { return "Minigame_" + NameOf(minigame) + "_Playtime"; }

std::string BaseMinigameController::MinigameNameToReadable(const std::string& name) {
  std::string readable;
  for (char letter : name) {
    if (std::isupper(static_cast<unsigned char>(letter)) && !readable.empty()) readable += ' ';
    readable += letter;
  }
  return readable;
}

void BaseMinigameController::LogUnsupported(const char* operation) const {
  Log::error(NameOf(minigameType) + " - there is no " + operation + " in this game");
}

}  // namespace nibbets
