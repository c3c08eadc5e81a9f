#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "game/minigames/racing/EnemyNibbet.h"
#include "game/minigames/racing/LevelScriptableObject.h"
#include "game/minigames/racing/PlayerNibbet.h"

namespace nibbets::PetsRacing {

// Builds the course around the view during the race: lets new rafts drift into every lane from behind and from ahead, puts stars
// and tokens on them, and removes rafts that have drifted out of view.
class LevelGenerator : public Component {
 public:
  static constexpr const char* BOUNDS_NAME = "Camera bounds";
  static inline Single<LevelGenerator> Instance;

  // ---- Settings
  std::vector<Ref<LevelScriptableObject>> startingLevelData;   // played in this order
  std::vector<Ref<LevelScriptableObject>> repeatingLevelData;  // played in random order after the starting levels
  int numberOfLanes = 3;                                       // lane 0 is the lowest one
  float distanceBetweenLanes = 2;
  float spawnInterval = 0.5f, nextSpawnTime = 2;  // seconds
  int platformBatchSize = 30;                     // one star comes with each batch of rafts
  glm::vec2 platformGeneratedOn{15, 30};          // range from which the star's place in the batch is drawn
  Ref<SceneObject> playerNibbetPrefab, enemyNibbetPrefab, backgroundLanePrefab;
  Ref<Camera> mainCamera;

  // ---- The level
  int currentLevel = 0;     // index in `startingLevelData` or `repeatingLevelData`
  int completedLevels = 0;  // the level number that was passed to `SetCurrentLevel`
  void SetCurrentLevel(int level);
  Ref<LevelScriptableObject> GetCurrentLevelData() const;
  float GetLevelLength() const { return GetCurrentLevelData()->levelLength; }
  void SetNumberOfLanes(int lanes);  // for rafts that come from now on; two to six lanes also get places that suit their number
  int GetNumberOfLanes() const { return numberOfLanes; }
  float GetDistanceBetweenLanes() const { return distanceBetweenLanes; }
  Rect GetView() const { return mainCamera->view(); }
  void CreateStart(float offset);
  void SetUpLevel();
  void SetUpBackground();

  // ---- Rafts. `SpawnPlatform` returns none where no raft fits: outside the lanes, at the finish or on top of another raft.
  static constexpr int ANY = -1;
  Ref<Platform> SpawnPlatform(int platformIndex, int laneIndex, float platformSpeed, bool spawnCoin, bool front);  // at the edge of the view
  Ref<Platform> SpawnPlatform(int platformIndex, int laneIndex, float platformSpeed, float posX, bool spawnCoin);
  Ref<Platform> SpawnPlatformAtFinish(float platformSpeed);  // always returns a raft
  bool IsSpaceFree(glm::vec2 position, float platformExtents) const;
  void SpawnCoinOnPlatform(Ref<Platform> platform);
  void CleanupPlatforms(bool removeStatic);
  void RemovePlatformsInLane(int lane);
  void DestroyPlatform(Ref<Platform> platform);
  std::vector<Ref<Platform>> GetAllSpawnedPlatforms() const;
  std::vector<Ref<Platform>> GetAllPlatformsInView(bool isStatic) const;
  std::vector<Ref<Platform>> GetPlatformsInLane(int laneIndex) const;
  Ref<Platform> GetPlatformAhead(const Platform& platform);  // makes a new raft if there is none
  void PauseAllPlatforms(bool pause);

  // ---- Creatures
  Ref<PlayerNibbet> CreatePlayerNibbet();
  Ref<EnemyNibbet> CreateEnemyNibbet(Ref<Transform> slider, const std::string& animalKey);
  std::vector<Ref<EnemyNibbet>> GetEnemies() const;
  void PauseEnemies(bool pause);
  void SpeedUpEnemies();
  void RestartEnemies();
  Ref<SceneObject> CreateSidePlatform();
  bool IsSidePlatformInView() const;

  void onCreated() override;
  void onPhysicsStep() override;
  static void describe(Type<LevelGenerator>& type);

 private:
  void MeasureView();
  void CreateCameraBounds();
  void Confine(const SceneObject& views) const;
  void CreateFinish();
  void CreateStartingPlatforms();
  void LevelGenerate();
  void GenerateLane(int lane, bool front, float difficulty);
  void PushOn(int lane, float speed);
  const PlatformPrefab* ChoosePlatform(int platformIndex) const;
  Ref<Platform> Place(const PlatformPrefab& row, int lane, float speed, float x);  // returns none if there is no room
  Ref<Platform> Create(const PlatformPrefab& row, int lane, float speed, float x);
  void PutSomethingOn(Ref<Platform> platform);
  glm::vec2 LanePosition(int lane, float x) const;

  std::vector<Ref<Platform>> SpawnedPlatforms;
  std::vector<Ref<SceneObject>> SpawnedSidePlatforms, SpawnedBackgrounds;
  std::vector<Ref<EnemyNibbet>> enemies;
  Ref<SceneObject> cameraBoundsObject, startObject;
  float leftEdge = 0;  // x at which the course begins
  int numberOfPlatformsSpawned = 0, platformToSpawnCoin = 0;
};

}  // namespace nibbets::PetsRacing
