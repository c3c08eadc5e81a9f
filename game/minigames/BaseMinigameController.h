#pragma once

#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// Base class of the managers that lead the mini-games; each mini-game has a scene of its own with one manager in it. The base
// class marks the game as played, counts the time spent in it and leads back to the house.
//
// A game overrides the operations that it supports; the others log an error when they are called.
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
  // Goes back to the house. Returns false while another scene change runs; the game then goes on, and the player can try again.
  virtual bool ExitMiniGame();

  void EndGame(bool win);

  // Key of the adult creature that the player took along. If that one is too young, the first creature of all plays.
  static std::string PlayersAnimal();
  static std::string PlayersSkin();
  static std::string GetGameplayTimeKey(Minigame minigame);
  static std::string MinigameNameToReadable(const std::string& name);  // "Pets Racing"

  // Overrides in derived classes must call these.
  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<BaseMinigameController>& type) { type.field("minigameType", &BaseMinigameController::minigameType); }

 protected:
  virtual void OnDebugComplete() { EndGame(true); }  // wins the game at once, for testers
  float gameplayTime = 0;                            // seconds, over all visits
  bool leaving = false;                              // a scene change has begun; buttons are ignored from then on

 private:
  void LogUnsupported(const char* operation) const;
};

}  // namespace nibbets
