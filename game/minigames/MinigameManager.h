#pragma once

#include <map>

#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/minigames/Minigame.h"
#include "game/minigames/MinigameUnlockScriptableObject.h"

namespace nibbets {

enum class MinigameState { Locked = 0, Unlocked = 1 };

// Knows which mini-games the player has, and is the bridge between them and the house: it carries who goes along and what
// the player came from into the game, and brings back what was won there.
class MinigameManager : public Component {
 public:
  static constexpr const char* UnlockedMinigamesDataString = "Unlocked_Minigames";
  static constexpr const char* CreationForHouseString = "House";  // for no place in particular
  static inline StaticEvent<Minigame, MinigameState> OnMinigameStateChanged;
  static inline Single<MinigameManager> Instance;

  Event<> OnSetMinigameDebugComplete;  // a tester wants the running game to be won

  std::vector<Ref<MinigameUnlockScriptableObject>> minigameUnlockSO;
  int debugSelectedLevel = -1;  // -1: the player's own
  std::string minigameRewards;  // "currency,amount;" for each that was paid there

  // ---- Which games the player has
  MinigameState GetMinigameState(Minigame minigame);
  void SetMinigameState(Minigame minigame, MinigameState state, bool load);  // nobody hears of what is only loaded
  bool IsMinigameBeenPlayed(Minigame minigame);
  void SetMinigameIsPlayed(Minigame minigame, bool played);
  bool IsNewMinigameAvailable();

  // ---- Into a game
  // False when the scene cannot be changed now. The instructions tell the game, and later the house, what the player came
  // from; blank ones leave the old ones in force.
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

  // ---- Back to the house
  void AddReceivedAward(const std::string& currencyName, int amount);  // and pays it
  void SetReceivedAward(const std::string& rewards) { minigameRewards = rewards; }
  const std::string& GetReceivedAward() const { return minigameRewards; }
  // What was painted, and for which frame or story.
  void AddMinigameCreation(const std::string& key, int craftedItemID, bool clear);
  std::vector<int> GetMinigameCreations(const std::string& key) const;
  void ClearMinigameCreations() { minigameCreations.clear(); }

  void onCreated() override;
  void onDestroyed() override;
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
