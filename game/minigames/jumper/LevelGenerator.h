#pragma once

#include <map>

#include "engine/core/Pool.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Single.h"
#include "game/minigames/jumper/GridTile.h"

namespace nibbets::JumperV3 {

class BackgroundGeneration;
class GameManager;

// A kind of leaf or item, the levels in which it appears, and how often it does (in percent).
template <class Kind>
struct SpawnRow {
  Ref<SceneObject> prefab;
  Kind type{};
  int startingSpawnLevel = 0, endingSpawnLevel = 0;
  bool hasEnd = false;
  float spawnChance = 0;

  bool IsInLevel(int level) const { return level >= startingSpawnLevel && (!hasEnd || level <= endingSpawnLevel); }
  static void describe(Type<SpawnRow>& type) {
    type.field("prefab", &SpawnRow::prefab)
        .field("type", &SpawnRow::type)
        .field("startingSpawnLevel", &SpawnRow::startingSpawnLevel)
        .field("endingSpawnLevel", &SpawnRow::endingSpawnLevel)
        .field("hasEnd", &SpawnRow::hasEnd)
        .field("spawnChance", &SpawnRow::spawnChance);
  }
};
using PlatformPrefab = SpawnRow<PlatformType>;
using PlatformItemPrefab = SpawnRow<PlatformItemType>;

// Builds the tower around the view while the creature climbs: draws a random leaf and item for each new cell, and puts leaves
// and items that are out of view back into their pools.
class LevelGenerator : public Component {
 public:
  static constexpr float USUAL_GENERATE_TIME = 0.1f, FAST_GENERATE_TIME = 0.02f;  // seconds; fast while the creature falls or flies
  static inline Single<LevelGenerator> Instance;

  std::vector<PlatformPrefab> platforms;
  std::vector<PlatformItemPrefab> platformItems;
  Ref<Camera> mainCamera;
  Ref<GameManager> gameManager;
  Ref<BackgroundGeneration> backgroundGeneration;

  void Init();
  void SetGeneration(bool generate) { isGenerating = generate; }
  bool IsGenerating() const { return isGenerating; }
  void ChangeGenerateTime(float seconds) { generateTime = seconds; }
  bool IsBoosterProgressWheelAvailable() const;

  // ---- Cells
  Ref<GridTile> SpawnPlatform(glm::ivec2 position, PlatformType type, bool empty);
  Ref<GridTile> SpawnPlatform(glm::ivec2 position, bool empty);  // with a random type of leaf
  Ref<GridTile> GetTile(glm::ivec2 position) const;
  void Clear(GridTile& tile);  // deletes the cell with its leaf
  Ref<GridTile> GetPlatformAbove(glm::ivec2 position, int levelsUp);
  Ref<GridTile> GetPlatformBelow(glm::ivec2 position);
  std::vector<Ref<BasePlatform>> GetAllActivePlatforms() const;  // without those at the finish
  std::vector<Ref<GridTile>> GetAllGridTiles() const;
  static glm::ivec2 GetGridPos(float worldX, float worldY);

  // ---- Items on the leaves
  Ref<PlatformItem> SpawnPlatformItem(Ref<GridTile> tile);  // a random item, often none
  Ref<PlatformItem> SpawnPlatformItem(Ref<GridTile> tile, PlatformItemType type);
  void ReleasePlatformItem(Ref<PlatformItem> item);

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<LevelGenerator>& type);

 private:
  struct Range {  // of cell positions
    int xMin, xMax, yMin, yMax;
  };
  // All leaves or items of one type: unused ones in `pool`, those on the tower in `active`.
  template <class T>
  struct Stock {
    Pool<Ref<T>> pool;
    std::vector<Ref<T>> active;

    Ref<T> Take() { return active.emplace_back(pool.take()); }
    bool Release(Ref<T> thing) {  // false if `thing` is in the pool already
      if (!std::erase(active, thing)) return false;
      pool.release(thing);
      return true;
    }
  };
  template <class T, class Kind>
  Stock<T> MakeStock(const std::vector<SpawnRow<Kind>>& rows, Kind kind);

  Range RangeAroundView() const;
  void GenerateLevel();
  void FillCell(glm::ivec2 position);
  bool LeavesAWayUp(glm::ivec2 gap) const;
  void ReleaseFarPlatforms(const Range& range);
  PlatformType RollPlatform() const;
  std::optional<PlatformItemType> RollItem() const;
  Ref<BasePlatform> TakePlatform(std::shared_ptr<PlatformInfo> info);
  Ref<GridTile> AddTile(glm::ivec2 position, Ref<BasePlatform> platform);
  void Put(Ref<BasePlatform> platform, GridTile& tile);
  void RestorePlatform(GridTile& tile);
  void TakeAwayPlatform(GridTile& tile);

  std::map<std::pair<int, int>, std::unique_ptr<GridTile>> gridTiles;  // by row and column
  std::map<PlatformType, Stock<BasePlatform>> platformStocks;
  std::map<PlatformItemType, Stock<PlatformItem>> itemStocks;
  bool isGenerating = false;
  float currentGenerateTime = 0, generateTime = USUAL_GENERATE_TIME;
  int currentLevel = 0;
};

}  // namespace nibbets::JumperV3
