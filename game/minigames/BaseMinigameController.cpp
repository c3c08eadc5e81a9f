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
constexpr int kMostSeconds = 1'000'000'000;  // thirty years; a larger saved play time is damaged
constexpr double kSavedAtOnce = 0, kSavedWithinASecond = 1;
}  // namespace

// During a mini-game changes are saved at the end of each frame, so that the player keeps a reward even if the game is killed
// right after it. All changes of one frame are saved together, so that no reward is paid twice.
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

// Uses unscaled time, so that `gameplayTime` also counts while the game is paused.
void BaseMinigameController::onFrame() { gameplayTime += TimeUtils::capped_unscaled_delta_time(); }

void BaseMinigameController::onDestroyed() { SavedData::SetAutosaveTimeout(kSavedWithinASecond); }

void BaseMinigameController::EndGame(bool win) {
  EnableControls(false);
  if (win)
    OnWinGame();
  else
    OnLoseGame();
}

bool BaseMinigameController::ExitMiniGame() {
  if (leaving) return true;
  SavedData::SetInt(GetGameplayTimeKey(minigameType), static_cast<int>(gameplayTime));
  leaving = GameManager::Instance->ChangeScene(SceneTransitionManager::HOUSE_SCENE_NAME);
  return leaving;
}

std::string BaseMinigameController::PlayersAnimal() {
  auto& animals = *AnimalManager::Instance;
  const auto& travelling = MinigameManager::Instance->GetTravellingNibbets();
  const bool goes = !travelling.empty() && animals.GetAnimalStage(travelling.front()) == AnimalManager::Adult;
  return goes ? travelling.front() : animals.data->animalDict.front().Key;
}

// Only testers can start a mini-game before a creature has hatched. They see the first creature as an adult.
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
