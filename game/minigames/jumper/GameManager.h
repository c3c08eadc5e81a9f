#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Single.h"
#include "game/backbone/JumperDropEventSO.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/TouchInput.h"
#include "game/house/places/CurrencyItem.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/jumper/Booster.h"
#include "game/minigames/jumper/PlayerController.h"

namespace nibbets::JumperV3 {

class LevelGenerator;

// Leads the jumping game: the creature climbs a tower of leaves and cannot lose, and each completed tower makes the next one
// taller. `GameManager` also keeps the currency of this run and the player's boosters.
class GameManager : public BaseMinigameController {
 public:
  static constexpr const char* COMPLETED_LEVELS_KEY = "Jumper_Completed_Levels";
  static constexpr const char* BOOSTERS_KEY = "Boosters_Collected";
  static constexpr const char* BOOSTER_TOKENS_KEY = "BoosterTokens_Collected";
  static constexpr int platformsPerLevel = 5;
  static constexpr float MIN_PICKUP_SOUND_INTERVAL = 0.3f;
  static inline Single<GameManager> Instance;

  Event<bool> OnUseMagnet;
  Event<bool> OnPause;
  Event<> OnWon;

  // ---- Settings
  nibbets::CurrencyItem finalReward;  // lies on the leaves at the finish
  std::vector<BoosterSprite> boosterSprites;
  std::shared_ptr<Sprite> BoosterTokenSprite, AdSprite;
  std::vector<BoosterWheelPart> wheelPartsData;
  SoundItem backgroundAmbienceMusic, backgroundMusic, uiClick, winSound, currencyCollectSound, boosterTokenCollectSound;
  Ref<JumperDropEventSO> startedJumperEventSO, startedJumperAgainEventSO, clickedHomeDuringGameEventSO, finishedJumperEventSO;
  Ref<LevelGenerator> levelGenerator;
  Ref<PlayerController> player;
  Ref<VirtualCamera> vCam;
  Ref<Camera> camera;

  // ---- The run
  bool isGameRunning = false;
  bool isMagnetActive = false, isCoinGeneratorActive = false;
  int currentLevelHeight = 0;  // rows up to the finish
  bool IsGameCompleted() const { return gameWon; }
  Ref<PlayerController> GetPlayer() const { return player; }

  static int LevelHeight(int completedLevels);
  static int LoadSavedData();  // number of completed levels
  static void SaveData(int currentLevel);
  static void DebugLevelPlay(int levelNumber);

  void PauseGame(bool pause);
  void ClickScreen(TouchInput& touch);
  void ClickJumpButton(int side);
  void StopCameraFollow();
  void NextLevel();
  bool ExitMiniGame() override;
  void OnWinGame() override;
  void OnLoseGame() override { isGameRunning = false; }

  // ---- Collected currency and boosters
  void AddCollectedCurrency(const std::string& currency, int amount);
  int GetCollectedCurrency(const std::string& currency) const;
  int GetBoosterAmount(Booster booster);
  void SetBoosterAmount(Booster booster, int uses);
  void ChangeBoosterAmount(Booster booster, int amount);
  float GetBoosterTokenAmount() const;  // in full bars
  void SetBoosterTokenAmount(float value);
  std::shared_ptr<Sprite> GetBoosterSprite(Booster booster) const;
  std::shared_ptr<Sprite> GetBoosterBorderSprite(Booster booster) const;
  std::shared_ptr<Sprite> GetBoosterTokenSprite() const { return BoosterTokenSprite; }
  std::shared_ptr<Sprite> GetAdSprite() const { return AdSprite; }

  // ---- Using boosters
  void OnUseJetPack();
  void UseMagnet(bool use);
  void UseCoinGenerator(bool use);
  void SpawnCoinsOnActivePlatforms();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<GameManager>& type);

 private:
  void DressPlayer();
  void SetRunning(bool runs);
  bool AreAnimationsPlaying() const;
  const BoosterSprite* PictureOf(Booster booster) const;  // none if `boosterSprites` has no entry for it

  std::optional<SaveDataContainer<int>> boostersSavedData;
  std::map<std::string, int> receivedCurrency;
  int loadedLevel = 0;
  bool gameWon = false, winShown = false;
};

}  // namespace nibbets::JumperV3
