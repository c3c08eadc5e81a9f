#pragma once

#include "game/backbone/SaveDataContainer.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

enum class MinigameState { Locked = 0, Unlocked = 1 };

// Knows which mini-games the player has, and carries what they brought back to the house.
class MinigameManager : public Component {
 public:
  static constexpr const char* UnlockedMinigamesDataString = "Unlocked_Minigames";
  static inline Single<MinigameManager> Instance;

  std::string minigameRewards;  // "currency,amount;" for each that was paid there

  MinigameState GetMinigameState(Minigame minigame);
  // False when the scene cannot be changed now. The instructions tell the game, and later the house, what the player came from.
  bool LoadMinigame(Minigame minigame, const std::string& additionalInstructions, bool didMinigameRestart);

  void onCreated() override;
  void onDestroyed() override { Instance.release(this); }

 private:
  std::optional<SaveDataContainer<std::string>> minigamesSavedData;
  std::string minigameInstructions;
  bool minigameRestarted = false;
};

}  // namespace nibbets
