#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/ScriptedAnimation.h"
#include "game/minigames/racing/BoosterController.h"
#include "game/minigames/racing/FinishPodium.h"
#include "game/minigames/racing/StartLine.h"

namespace nibbets::PetsRacing {

class LevelGenerator;
class PetsRacingLoseUI;
class PetsRacingUI;
class PetsRacingWinUI;

// Leads the race over the water: three lanes of rafts, the player's creature and up to two other creatures. If the player's
// creature falls into the water, the race waits; then all that have fallen come out again and go on. All that finish climb the
// podium; with the first place the next course opens.
class GameManager : public BaseMinigameController {
 public:
  static constexpr const char* completedLevelSaveData = "Pets_Racing_Completed_Levels";
  static inline Single<GameManager> Instance;

  BoundEvent<> OnLoseGameEvent;
  BoundEvent<int> OnWinGameEvent;  // with the place of the player's creature, from 0

  // ---- Settings
  CurrencyItem EarnCurrency;  // the stars on the rafts
  Ref<PetsRacingUI> racingUI;
  Ref<BoosterController> boosterController;
  Ref<LevelGenerator> levelGenerator;
  Ref<VirtualCamera> vCam;  // follows the player during the race
  SoundItem backgroundMusic, uiClick;
  SoundItem raftsMeetSound;  // shared by all rafts, so that its delay keeps them from clattering
  Ref<ScriptedAnimation> hintHand;
  Ref<SceneObject> hintArrow;
  Ref<Slider> progressSlider;
  Ref<PetsRacingLoseUI> LosePanel;
  Ref<PetsRacingWinUI> winUI;
  Ref<Label> currencyText;
  Ref<Image> currencyImage;
  std::vector<Ref<SceneObject>> HUDElements;
  Ref<Toggle> backgroundLanesToggle;

  // ---- The race
  bool gameStarted = false;
  bool gamePaused = false;
  bool playerHasHopped = false;
  bool debugWin = false;  // set when a tester wins the race at once
  void PauseGame(bool pause);
  void OnNibbetReachBridgeEnd(Ref<Nibbet> nibbet, bool isPlayer, bool startLine);
  void OnPlayerJump();
  void OnPickUpCoin();
  int GetTotalEarnedCurrencyAmount() const { return earnCurrencyAmount + collectedCoins; }
  int GetEnemyCount() const;  // before the start, the number of other creatures that will take part
  void ChangeBoosterAmount(Boosters booster, int amount);
  void CallHint();

  Ref<PlayerNibbet> GetPlayerNibbet() const { return playerNibbet; }
  Ref<VirtualCamera> GetVirtualCamera() const { return vCam; }
  void ActivateCam(bool activate) { vCam->object->setActive(activate); }
  void SetFinishPodium(Ref<FinishPodium> podium) { levelFinishPodium = podium; }
  Ref<FinishPodium> GetPodium() const { return levelFinishPodium; }
  void SetStartLine(Ref<StartLine> line) { levelStartLine = line; }
  Ref<StartLine> GetStartLine() const { return levelStartLine; }
  bool DrawsLanes() const { return backgroundLanesToggle && backgroundLanesToggle->isOn(); }

  // ---- Winning, losing and leaving
  void OnWinGame() override;
  void OnLoseGame() override;
  void EnableControls(bool enable) override;
  void ShowWatchAdPopUp() override;
  void ShowGameWinPopUp() override;
  void PartialRestart() override;  // goes on after the player's creature fell into the water
  void RespawnPlayer();
  void Restart() override;
  void NextLevel();
  bool ExitMiniGame() override;
  static void DebugLevelPlay(int level);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<GameManager>& type);

 protected:
  void OnDebugComplete() override;

 private:
  static int LoadedLevel();
  void SetUpGame(int level);
  void CreatePlayer();
  void StartGame();
  void CreateEnemies();
  void SendOffEmptyRaft(int lane);
  static std::vector<std::string> GetAvailableNibbets();
  bool TryCreateRandomEnemy(std::vector<std::string>& keys, int startPosIndex, float startXOffset);
  void UpdateProgressBar();
  void OpenWaitingWindow();
  void LeaveByTouch();
  Ref<Platform> FindPlatformFor(const Nibbet& nibbet) const;
  Ref<Platform> FindPlatformForRespawn() const;
  void Board(Ref<Nibbet> nibbet, Ref<Platform> platform, bool isPlayer, bool startLine);

  Ref<PlayerNibbet> playerNibbet;
  std::vector<Ref<EnemyNibbet>> enemyNibbets;
  Ref<FinishPodium> levelFinishPodium;
  Ref<StartLine> levelStartLine;
  Ref<UserInterfaceBase> waitingWindow;  // opens as soon as the prize wheel is closed
  bool pressedStartTap = false;
  bool hasLost = false;    // the race is paused until the player tries again
  int leavingFinger = -1;  // finger that was put down outside all buttons while the win window is open
  int collectedCoins = 0, earnCurrencyAmount = 0;
};

}  // namespace nibbets::PetsRacing
