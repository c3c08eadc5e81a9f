#pragma once

#include <map>

#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/minigames/Minigame.h"
#include "game/minigames/MinigameUnlockScriptableObject.h"

namespace nibbets {

enum class MinigameState { Locked = 0, Unlocked = 1 };

// Knows which mini-games are unlocked and carries data between them and the house: into a game the creatures that go along and
// the place from which the player came, back to the house the rewards and paintings.
class MinigameManager : public Component {
 public:
  static constexpr const char* UnlockedMinigamesDataString = "Unlocked_Minigames";
  static constexpr const char* CreationForHouseString = "House";         // key of paintings that belong to no frame or story
  static constexpr const char* ALL_UNLOCKED_KEY = "MINIGAMES_UNLOCKED";  // set by testers
  static inline StaticEvent<Minigame, MinigameState> OnMinigameStateChanged;
  static inline Single<MinigameManager> Instance;

  Event<> OnSetMinigameDebugComplete;  // wins the running game at once, for testers

  std::vector<Ref<MinigameUnlockScriptableObject>> minigameUnlockSO;
  int debugSelectedLevel = -1;  // level that a tester has chosen; -1 for none
  std::string minigameRewards;  // "currency,amount;" for each reward of the last game

  // ---- Unlocked and played games
  MinigameState GetMinigameState(Minigame minigame);
  // Whether the player may choose the game: it is unlocked, or testers have asked for all games.
  bool IsOffered(Minigame minigame);
  void SetMinigameState(Minigame minigame, MinigameState state, bool load);  // raises `OnMinigameStateChanged` unless `load`
  bool IsMinigameBeenPlayed(Minigame minigame);
  void SetMinigameIsPlayed(Minigame minigame, bool played);
  bool IsNewMinigameAvailable();

  // ---- Starting a game
  // Returns false when the scene cannot be changed now. `additionalInstructions` name the frame, story or box from which the
  // player came; blank ones leave the old instructions in force.
  bool LoadMinigame(Minigame minigame, const std::string& additionalInstructions, bool didMinigameRestart);
  void AddTravellingNibbet(const std::string& animalKey, bool clear);
  void AddTravellingNibbets(const std::vector<std::string>& animalKeys, bool clear);
  void AddDefaultTravellingNibbet();
  const std::vector<std::string>& GetTravellingNibbets() const { return travellingNibbets; }
  void SetMinigameInstructions(const std::string& instructions) { minigameInstructions = instructions; }
  const std::string& GetMinigameInstructions() const { return minigameInstructions; }
  void SetMinigameRestart(bool restart) { minigameRestarted = restart; }
  bool DidMinigameRestart() const { return minigameRestarted; }
  void CompleteCurrentMinigame() { OnSetMinigameDebugComplete(); }

  // ---- Returning to the house
  void AddReceivedAward(const std::string& currencyName, int amount);  // pays the reward at once, too
  void SetReceivedAward(const std::string& rewards) { minigameRewards = rewards; }
  const std::string& GetReceivedAward() const { return minigameRewards; }
  // Remembers a painting; `key` is the frame or story for which it was made.
  void AddMinigameCreation(const std::string& key, int craftedItemID, bool clear);
  std::vector<int> GetMinigameCreations(const std::string& key) const;
  void ClearMinigameCreations() { minigameCreations.clear(); }

  void onCreated() override;
  static void describe(Type<MinigameManager>& type) { type.field("minigameUnlockSO", &MinigameManager::minigameUnlockSO); }

 private:
  void CheckForUnlockedMinigames();
  void StoryTimeManager_OnStoryTimeManagerLoad();
  void StoryTimeManager_OnStoryTimeFinished(const std::string& name);
  void HintManager_OnHintManagerLoad() { hintManagerLoaded = true; }
  void SceneTransitionManager_OnSceneLoadedEvent(const std::string& sceneName);
  void Instance_OnSceneTransitionStateChanged(TransitionState state);
  void MinigameInstructionsCheck();
  void HangUp(int craftedItemID, std::optional<int> frame);
  void ForgetWhereThePlayerCameFrom();
  bool PressWhatThePlayerCameFrom(const std::string& target) const;
  void Write(Minigame minigame, MinigameState state, bool played);

  std::optional<SaveDataContainer<std::string>> minigamesSavedData;  // "state;played" for each game
  std::vector<std::string> travellingNibbets;
  std::map<std::string, std::vector<int>> minigameCreations;
  std::string minigameInstructions;
  std::string justLoadedScene;
  bool storyTimeManagerLoaded = false;
  bool hintManagerLoaded = false;
  bool minigameRestarted = false;
};

}  // namespace nibbets
