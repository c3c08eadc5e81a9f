/*
 * Keeps a saved "state;played" record for each mini-game and carries the data of a visit across
 * scene changes, which its object survives. `LoadMinigame` notes the reason for the visit and
 * changes the scene; rewards and creations are then collected here. Back in the house, finished
 * stories are turned into unlocked games when the story manager loads. Once the transition is done
 * and both the story and the hint manager have reported, the player is led back to where they came
 * from or the new drawing is hung up.
 */
#include "game/minigames/MinigameManager.h"

#include <algorithm>

#include "engine/text/NumberText.h"
#include "framework/Lists.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemBox.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/StorytimeHint.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

const char* SceneOf(Minigame minigame) {
  switch (minigame) {
    case Minigame::Drawing: return SceneTransitionManager::DRAWING_SCENE_NAME;
    case Minigame::HatDecoration: return "HatDecoration";
    case Minigame::Golf: return SceneTransitionManager::GOLF_SCENE_NAME;
    case Minigame::Jumper: return SceneTransitionManager::JUMPER_SCENE_NAME;
    case Minigame::Constructor: return SceneTransitionManager::CONSTRUCTOR_SCENE_NAME;
    // Also catches values without a case: a game newly added to the enum would open the racing
    // scene until it gets its own line.
    default: return SceneTransitionManager::PETS_RACING_SCENE_NAME;
  }
}

bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == std::string::npos; }

}  // namespace

void MinigameManager::onCreated() {
  // A duplicate leaves before it subscribes to anything, so no event is handled twice, and the
  // first manager keeps its data.
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  object->surviveSceneChanges();
  // In the format that `Write` produces, "0;0" means locked and not played.
  minigamesSavedData.emplace(UnlockedMinigamesDataString, "0;0", '|', true, true);
  StoryTimeManager::OnStoryTimeFinished.add(this, &MinigameManager::StoryTimeManager_OnStoryTimeFinished);
  StoryTimeManager::OnStoryTimeManagerLoad.add(this, &MinigameManager::StoryTimeManager_OnStoryTimeManagerLoad);
  SceneTransitionManager::Instance->OnSceneLoadedEvent.add(this, &MinigameManager::SceneTransitionManager_OnSceneLoadedEvent);
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add(this, &MinigameManager::Instance_OnSceneTransitionStateChanged);
}

// ---- Unlocked and played games

MinigameState MinigameManager::GetMinigameState(Minigame minigame) {
  const auto& saved = minigamesSavedData->GetValue(static_cast<int>(minigame));
  // Looks at the first character alone: "1;0" is unlocked, while an empty record counts as locked.
  return !saved.empty() && saved[0] == '1' ? MinigameState::Unlocked : MinigameState::Locked;
}

bool MinigameManager::IsOffered(Minigame minigame) {
  // The testers' switch widens the choice without changing the saved state, so `GetMinigameState`
  // may still say locked.
  return GetMinigameState(minigame) == MinigameState::Unlocked || SavedData::ReadInt(ALL_UNLOCKED_KEY, 0) == 1;
}

bool MinigameManager::IsMinigameBeenPlayed(Minigame minigame) {
  const auto& saved = minigamesSavedData->GetValue(static_cast<int>(minigame));
  const auto mark = saved.find(';');
  // The mark needs a state before it: "1;1" has it at index 1 and counts as played, but ";1" and a
  // bare "1" do not. If nothing follows the mark, `substr` gives an empty string, which means not
  // played.
  return mark != std::string::npos && mark > 0 && saved.substr(mark + 1, 1) == "1";
}

// Replaces the whole record, so callers must pass on the half that they don't want to change. An
// unlocked game that was not played becomes "1;0".
void MinigameManager::Write(Minigame minigame, MinigameState state, bool played) {
  const std::string stateMark = state == MinigameState::Unlocked ? "1" : "0";
  const std::string playedMark = played ? "1" : "0";
  minigamesSavedData->SetValue(static_cast<int>(minigame), stateMark + ";" + playedMark);
}

void MinigameManager::SetMinigameState(Minigame minigame, MinigameState state, bool load) {
  Write(minigame, state, IsMinigameBeenPlayed(minigame));
  // Raised even if the game already had this state; listeners must bear repeats.
  if (!load) OnMinigameStateChanged(minigame, state);
}

void MinigameManager::SetMinigameIsPlayed(Minigame minigame, bool played) { Write(minigame, GetMinigameState(minigame), played); }

bool MinigameManager::IsNewMinigameAvailable() {
  return std::any_of(ALL_MINIGAMES.begin(), ALL_MINIGAMES.end(),
                     [this](Minigame minigame) { return GetMinigameState(minigame) == MinigameState::Unlocked && !IsMinigameBeenPlayed(minigame); });
}

// ---- Starting a game

bool MinigameManager::LoadMinigame(Minigame minigame, const std::string& additionalInstructions, bool didMinigameRestart) {
  // The list is not cleared after a game, so a restart takes the same creatures along again.
  if (travellingNibbets.empty()) AddDefaultTravellingNibbet();
  if (!IsBlank(additionalInstructions)) minigameInstructions = additionalInstructions;
  // Everything is stored before the scene change, because the controller of the new scene reads it
  // when it starts. It stays stored if the change is refused.
  minigameRestarted = didMinigameRestart;
  return GameManager::Instance->ChangeScene(SceneOf(minigame));
}

void MinigameManager::AddTravellingNibbet(const std::string& animalKey, bool clear) {
  if (clear) travellingNibbets.clear();
  // Keeps the order and skips duplicates. The order counts, since
  // `BaseMinigameController::PlayersAnimal` looks at the first entry.
  if (std::find(travellingNibbets.begin(), travellingNibbets.end(), animalKey) == travellingNibbets.end()) travellingNibbets.push_back(animalKey);
}

void MinigameManager::AddTravellingNibbets(const std::vector<std::string>& animalKeys, bool clear) {
  if (clear) travellingNibbets.clear();
  for (auto& key : animalKeys) AddTravellingNibbet(key, false);
}

void MinigameManager::AddDefaultTravellingNibbet() {
  const auto& creatures = AnimalManager::Instance->data->animalDict;
  if (!creatures.empty()) AddTravellingNibbet(creatures.front().Key, true);
}

// ---- Returning to the house

void MinigameManager::AddReceivedAward(const std::string& currencyName, int amount) {
  CurrencyManager::Instance->ChangeCurrency(currencyName, amount, false);
  // The text is just a record of what was paid above. Entries are not merged: 5 and then 2 of a
  // currency "a" give "a,5;a,2;".
  minigameRewards += currencyName + "," + std::to_string(amount) + ";";
}

void MinigameManager::AddMinigameCreation(const std::string& key, int craftedItemID, bool clear) {
  if (clear) minigameCreations.clear();
  AddOnce(minigameCreations[key], craftedItemID);
}

std::vector<int> MinigameManager::GetMinigameCreations(const std::string& key) const {
  // Uses `find`, since `operator[]` would add an empty list for each key that is asked for. The
  // result is a copy and stays valid when the creations are cleared.
  const auto found = minigameCreations.find(key);
  return found == minigameCreations.end() ? std::vector<int>() : found->second;
}

void MinigameManager::StoryTimeManager_OnStoryTimeManagerLoad() {
  if (!StoryTimeManager::Instance) return;
  storyTimeManagerLoaded = true;
  CheckForUnlockedMinigames();
}

void MinigameManager::CheckForUnlockedMinigames() {
  const auto& finished = StoryTimeManager::Instance->FinishedStoryTimes;
  for (auto& record : minigameUnlockSO) {
    const auto& story = record->activeAfterStorytime.name;
    // A record marked with `START` needs no story. This runs whenever the story manager loads and
    // passes `load` as true, so games unlocked long ago are not announced again.
    if (story == MinigameUnlockScriptableObject::START || std::find(finished.begin(), finished.end(), story) != finished.end())
      SetMinigameState(record->minigame, MinigameState::Unlocked, true);
  }
}

void MinigameManager::StoryTimeManager_OnStoryTimeFinished(const std::string& name) {
  for (auto& record : minigameUnlockSO)
    if (record->activeAfterStorytime.name == name) SetMinigameState(record->minigame, MinigameState::Unlocked, false);
}

void MinigameManager::SceneTransitionManager_OnSceneLoadedEvent(const std::string& sceneName) {
  // Removed first, so that loading the house twice in a row does not subscribe twice, and other
  // scenes leave no subscription behind.
  HintManager::OnHintManagerLoad.remove(this, &MinigameManager::HintManager_OnHintManagerLoad);
  justLoadedScene = sceneName;
  if (sceneName == SceneTransitionManager::DRAWING_SCENE_NAME) Log::info("loaded minigame instructions:" + minigameInstructions);
  if (sceneName != SceneTransitionManager::HOUSE_SCENE_NAME) return;
  // Both managers have to report anew for this visit. The reset must come before their load
  // events, or it would wipe out what they reported.
  storyTimeManagerLoaded = hintManagerLoaded = false;
  HintManager::OnHintManagerLoad.add(this, &MinigameManager::HintManager_OnHintManagerLoad);
}

void MinigameManager::Instance_OnSceneTransitionStateChanged(TransitionState state) {
  // The event does not tell which scene is shown, hence the name noted in `justLoadedScene`.
  if (state != TransitionState::AnimateInDone || justLoadedScene != SceneTransitionManager::HOUSE_SCENE_NAME) return;
  minigameRewards.clear();  // the star bar has shown the rewards by now
  MinigameInstructionsCheck();
}

// A player who came to the mini-game from a story or a box is led back to it, since it may open now. Otherwise a new drawing is
// hung up in the frame from which the player came, or in a random one. Then the instructions are forgotten, as the next visit to
// a mini-game may have another reason.
void MinigameManager::MinigameInstructionsCheck() {
  if (!storyTimeManagerLoaded || !hintManagerLoaded || !HintManager::Instance) return;  // without an instance the player has left the house again
  // Takes the part before the first semicolon: "3;x" gives "3", and a text without one is used
  // whole. Blank instructions give "House".
  const auto target = IsBlank(minigameInstructions) ? CreationForHouseString : minigameInstructions.substr(0, minigameInstructions.find(';'));
  const auto creations = GetMinigameCreations(target);
  // The press is tried first, even when there is a drawing; if something was pressed, the drawing
  // is not hung up.
  if (PressWhatThePlayerCameFrom(target) || creations.empty()) return ForgetWhereThePlayerCameFrom();
  // A target such as "3" is read as a frame number; "House" is no number and leads to a random
  // frame.
  HangUp(creations.front(), NumberText::tryParse<int>(target));
}

void MinigameManager::HangUp(int craftedItemID, std::optional<int> frame) {
  const auto& frames = HouseDrawingsController::Instance;
  if (!frames) return;
  const auto onAdded = [this, &frames](bool didAdd) {
    if (didAdd) SoundManager::Play(&frames->drawingHangSound);
    // Runs whether or not the drawing was added, but not before the frames have answered.
    ForgetWhereThePlayerCameFrom();
  };
  if (frame)
    frames->AddDrawingToSlot(*frame, craftedItemID, true, false, true, onAdded);
  else
    frames->AddDrawingToRandomSlot(craftedItemID, onAdded);
}

void MinigameManager::ForgetWhereThePlayerCameFrom() {
  minigameCreations.clear();
  minigameInstructions.clear();
}

// All three are looked up before the first is pressed, so a press cannot affect what is found.
// Each one found is pressed, and a single one is enough for true.
bool MinigameManager::PressWhatThePlayerCameFrom(const std::string& target) const {
  const auto hint = HintManager::Instance->GetStoryHint(target);
  const auto box = ItemManager::Instance->GetItemBox(target);
  const auto egg = ItemManager::Instance->GetEggBox(target);
  if (hint) hint->OnHintPress();
  if (box) box->OnClickEnd(glm::vec3(0));
  if (egg) egg->OnClickEnd(glm::vec3(0));
  return hint || box || egg;
}

}  // namespace nibbets
