#pragma once

#include <map>

#include "engine/camera/VirtualCamera.h"
#include "engine/draw/Material.h"
#include "engine/motion/Tween.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/golf/LevelManager.h"

namespace nibbets::Golf {

class GolfLoseUI;
class GolfWinUI;

// Leads a round of golf. The view first shows the stars, then a ball falls in and rolls by itself. The player only has buttons,
// which move the parts of the level in their colour. The level is won when the ball has collected all required stars.
class GameManager : public BaseMinigameController {
 public:
  using Callback = std::function<void()>;
  static constexpr int INDEX_TO_REPEAT_LEVELS_FROM = 6;  // after the last level, random ones from this index on are played
  static constexpr const char* completedLevelSaveData = "Golf_Completed_Levels";
  static inline Single<GameManager> Instance;

  std::vector<Ref<SceneObject>> gameLevels;  // templates, in the order in which they are played
  Ref<SceneObject> ballPrefab;
  Ref<GolfLoseUI> loseUI;
  Ref<GolfWinUI> winUI;
  Ref<VirtualCamera> vcam;
  Ref<Transform> defaultCameraFollowTransform;  // the view follows it during the intro
  Ref<SpriteRenderer> backgroundSpriteRenderer;
  std::shared_ptr<Material> backgroundRepeatingMaterial, backgroundNotRepeatingMaterial;
  Ref<SceneObject> controls;  // all buttons outside the windows
  Ref<SceneObject> redButton, blueButton, greenButton, yellowButton;
  SoundItem mainSoundtrack, winSound, ballLostSound, uiClick;

  Ref<SceneObject> playerBall;
  int loadedLevel = 0;
  bool isRepeating = false;

  // ---- Events of the level
  void CollectedReward(const std::string& currencyName, int amount);
  void OnBallFallIntoLava();
  void OnFallOutOfBounds();
  void OnBallFinishLevel() { Log::info("ball finish level"); }
  void ChangeBallGravity();  // turns gravity upside down
  bool IsBallInPlay() const { return gameRunning && !isBallOver; }
  Ref<LevelManager> GetLevelManager() const { return levelManager; }
  Ref<SoundObject> GetSoundObject(InteractableType type) const;
  void SetSoundObject(InteractableType type, Ref<SoundObject> sound) { interactableSounds[type] = sound; }

  // ---- Winning, losing and leaving
  void OnWinGame() override;
  void EnableControls(bool enable) override { controls->setActive(enable); }
  void OnLoseGame() override;
  void ShowWatchAdPopUp() override;
  void ShowGameWinPopUp() override;
  void PartialRestart() override;
  void Restart() override;
  void NextLevel();
  bool ExitMiniGame() override;
  void DebugLevelPlay(int level);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<GameManager>& type);

 private:
  static constexpr int kNoLevel = -1;

  void SetUpRepeatingLevels();
  int LoadSavedData() const;
  static void SaveData(int currentLevel);
  int FirstLevel() const;
  void SetUpLevel(int level);
  void ChooseLevel(int level);
  void BuildLevel();
  void FitView();
  void UpdateBackground();
  void UpdateButtons();
  void SpawnBall();
  void ReleaseBall();
  void RespawnPlayer();
  void LoseBall();
  static void ResetGravity();
  bool CheckIfAllRequiredRewardsCollected() const { return levelManager->AreAllRequiredCollected(); }

  void IntroSequence(Callback OnComplete);
  void CameraFollowSequence(std::size_t index, Callback OnFinish);
  void CancelIntro();
  void MoveView(glm::vec2 place, float duration, Callback OnArrived);
  void StartLevel();

  void TrackStart() const;
  void TrackEnd() const;
  static void TrackEventOnce(const std::string& key, const std::string& action, const std::string& label, int value);
  void PlayOn(bool again);

  std::vector<int> repeatingLevels;
  Ref<SceneObject> currentLevelPrefab;
  Ref<LevelManager> levelManager;
  std::map<InteractableType, Ref<SoundObject>> interactableSounds;
  Tween cameraMoveDescr;
  float viewSize = 0;  // half the view's height in a window of the shape that levels are made for
  bool introActive = false, gameRunning = false;
  bool isBallOver = false;  // the ball has won or is lost; later events of the level are ignored
  float levelDuration = 0;  // seconds
};

}  // namespace nibbets::Golf
