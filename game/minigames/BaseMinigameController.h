#pragma once

#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// Leads one mini-game: each has a scene of its own, and one of these in it. Whatever the game is, it can be won and left,
// it is marked as played, and the time spent in it is counted.
//
// A game overrides what it has; the rest is told in the log if it is ever asked for.
class BaseMinigameController : public Component {
 public:
  Minigame minigameType = Minigame::PetsRacing;

  virtual void OnWinGame() { LogUnsupported("OnWinGame"); }
  virtual void OnLoseGame() { LogUnsupported("OnLoseGame"); }
  virtual void EnableControls(bool /*enable*/) {}
  virtual void PartialRestart() { LogUnsupported("PartialRestart"); }  // goes on with the same attempt after a loss
  virtual void Restart() { LogUnsupported("Restart"); }                // begins the level again
  virtual void ShowWatchAdPopUp() { LogUnsupported("ShowWatchAdPopUp"); }
  virtual void HideWatchAdPopUp() { LogUnsupported("HideWatchAdPopUp"); }
  virtual void ShowAd() { LogUnsupported("ShowAd"); }
  virtual void ShowGameLostPopUp() { LogUnsupported("ShowGameLostPopUp"); }
  virtual void ShowGameWinPopUp() { LogUnsupported("ShowGameWinPopUp"); }
  // Back to the house, once. False while another scene change is under way: then the game goes on, and the button still works.
  virtual bool ExitMiniGame();

  void EndGame(bool win);

  // The creature that came along. Whoever is too young lets the first one go.
  static std::string PlayersAnimal();
  static std::string PlayersSkin();
  static std::string GetGameplayTimeKey(Minigame minigame);
  static std::string MinigameNameToReadable(const std::string& name);  // "Pets Racing"

  // Derived games call these from their own.
  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<BaseMinigameController>& type) { type.field("minigameType", &BaseMinigameController::minigameType); }

 protected:
  virtual void OnDebugComplete() { EndGame(true); }  // a tester wants the game to be won
  float gameplayTime = 0;                            // seconds, over all visits
  bool leaving = false;                              // a scene change was accepted: whatever is pressed now comes too late

 private:
  void LogUnsupported(const char* operation) const;
};

}  // namespace nibbets
