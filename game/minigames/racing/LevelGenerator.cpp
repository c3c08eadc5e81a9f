/*
 * Sets up the course and keeps rafts coming while the race runs. `SetCurrentLevel` comes first,
 * because it chooses the level data and fixes the left edge and the camera bounds that later steps
 * read; then `CreateStart`, then `SetUpLevel`, which places rafts relative to the start. From then
 * on each physics step may lead to `LevelGenerate`, which first clears rafts that are out of view
 * and then tries every lane from behind and from ahead. A raft is drawn by `ChoosePlatform`,
 * tested by `Place` and made by `Create`, which enters it in `SpawnedPlatforms`, the list that all
 * queries, pauses and removals work on.
 */
#include "game/minigames/racing/LevelGenerator.h"

#include <cmath>
#include <map>
#include <numeric>

#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraConfiner.h"
#include "engine/input/Screen.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/racing/BackgroundGeneration.h"
#include "game/minigames/racing/Coin.h"
#include "game/minigames/racing/FinishPodium.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/StartLine.h"

namespace nibbets::PetsRacing {
namespace {

// Units by which the camera bounds reach past the finish line, so that the view can go on beyond
// it.
constexpr float kBeyondFinish = 20;
constexpr float kNearBank = -5, kHighestSky = 100;  // lowest and highest y that the views may show
constexpr float kSlowest = 0.3f;
// If the player's raft is slower than this, it counts as hardly moving, and `PushOn` may act.
constexpr float kWaiting = 1;
constexpr float kTouchesFinish = 0.3f;      // units before the finish line at which a raft already touches it
constexpr float kLastSidePlatform = 0.75f;  // share of the course after which no side platform appears
constexpr float kSidePlatformSeconds = 60;

// Returns a copy without the refs that no longer hold an object. Callers may therefore destroy
// objects while they loop over the result.
template <class T>
std::vector<Ref<T>> Living(const std::vector<Ref<T>>& all) {
  std::vector<Ref<T>> living;
  std::copy_if(all.begin(), all.end(), std::back_inserter(living), [](auto& each) { return static_cast<bool>(each); });
  return living;
}

}  // namespace

// ---- Lifecycle

void LevelGenerator::onCreated() {
  // A generator that cannot claim `Instance` does not listen for changes of the window size.
  if (!Instance.claim(this)) return;
  Screen::sizeChanged.add(this, &LevelGenerator::MeasureView);
}

// The countdown stands still before the start and during a pause. The step in which it reaches
// zero only ends the wait; the rafts come in the next step.
void LevelGenerator::onPhysicsStep() {
  const auto& game = *GameManager::Instance;
  if (!game.gameStarted || game.gamePaused) return;
  if (nextSpawnTime > 0) {
    nextSpawnTime -= Time::kPhysicsStep;
    return;
  }
  nextSpawnTime = spawnInterval;
  LevelGenerate();
}

// ---- The level

void LevelGenerator::SetCurrentLevel(int level) {
  // Levels below the number of starting levels are played in order; from there on a repeating
  // level is drawn, unless one was selected for debugging. With 10 starting and 5 repeating
  // levels, a selected 12 gives index 2, and a selected 20 is held at index 4.
  const int starting = static_cast<int>(startingLevelData.size()), repeating = static_cast<int>(repeatingLevelData.size());
  auto& chosen = MinigameManager::Instance->debugSelectedLevel;
  // Must be set before anything calls `GetCurrentLevelData`, which decides by this number in which
  // list `currentLevel` is an index.
  completedLevels = level;
  if (level < starting) {
    currentLevel = std::max(0, level);
    Log::info("starting level: " + std::to_string(currentLevel));
  } else {
    currentLevel = chosen == -1 ? Random::range(0, repeating) : std::clamp(chosen - starting, 0, repeating - 1);
    Log::info("repeating level: " + std::to_string(currentLevel));
  }
  // -1 means that nothing is selected. The selection thus counts for one call only, and the next
  // level is drawn again.
  chosen = -1;
  // Brings the view up to date before its left edge is read. The bounds need that edge, so the
  // order of these steps matters.
  mainCamera->object->get<CameraBrain>()->update();
  leftEdge = GetView().lower().x;
  CreateCameraBounds();
  SetUpBackground();
}

// `at` throws if the index lies outside the list, for example when the list is empty.
Ref<LevelScriptableObject> LevelGenerator::GetCurrentLevelData() const {
  const auto& list = completedLevels >= static_cast<int>(startingLevelData.size()) ? repeatingLevelData : startingLevelData;
  return list.at(static_cast<std::size_t>(currentLevel));
}

// Runs when the window changes its size; before the first `SetCurrentLevel` there are no bounds
// and nothing to do. `leftEdge` is kept on purpose as it was, since the start and the rafts were
// placed relative to it. The views are confined before the camera is updated, because the
// background is then laid out by the new view.
void LevelGenerator::MeasureView() {
  if (!cameraBoundsObject) return;
  const auto& game = *GameManager::Instance;
  CreateCameraBounds();
  if (startObject) Confine(*startObject);
  if (const auto podium = game.GetPodium()) Confine(*podium->object);
  mainCamera->object->get<CameraBrain>()->update();
  SetUpBackground();
}

void LevelGenerator::CreateCameraBounds() {
  const float right = GetLevelLength() + kBeyondFinish;
  // Object and collider are used again on later calls, so that a resized window only gets a new
  // path.
  if (!cameraBoundsObject) cameraBoundsObject = SceneObject::create(BOUNDS_NAME);
  auto shape = cameraBoundsObject->get<PolygonCollider2D>();
  if (!shape) shape = cameraBoundsObject->add<PolygonCollider2D>();
  // A trigger does not push other bodies; the shape only serves the confiners as a limit.
  shape->setTrigger(true);
  shape->setPath({{leftEdge, kHighestSky}, {leftEdge, kNearBank}, {right, kNearBank}, {right, kHighestSky}});
  Confine(*GameManager::Instance->GetVirtualCamera()->object);
}

// The bounds only push a view up, as far as its height needs. Each view starts from the near bank again, so that it also comes down
// when the window is turned from upright to wide.
void LevelGenerator::Confine(const SceneObject& views) const {
  // Views that are switched off are included, since they must already be confined when they are
  // switched on later.
  for (auto& confiner : views.getAllInChildren<CameraConfiner>(Inactive::Include)) {
    confiner->shape = cameraBoundsObject->get<PolygonCollider2D>();
    const auto place = confiner->transform->position();
    confiner->transform->setPosition({place.x, kNearBank, place.z});
  }
}

void LevelGenerator::SetUpBackground() {
  // This also runs again after a resize, so the old strips and pieces have to go first.
  for (auto& piece : SpawnedBackgrounds) destroy(piece);
  SpawnedBackgrounds.clear();
  const float length = GetLevelLength();
  if (GameManager::Instance->DrawsLanes())
    for (int lane = 0; lane < numberOfLanes; ++lane) {
      const auto strip = SpawnedBackgrounds.emplace_back(instantiate(backgroundLanePrefab));
      strip->transform->setPosition({LanePosition(lane, length / 2), 0});
      strip->transform->setLocalScale({length, 1, 1});
    }
  const auto& pieces = GetCurrentLevelData()->BackgroundObjectPrefabs;
  if (pieces.empty()) return;
  // The width of the first prefab spaces the pieces of all prefabs, so they should be equally
  // wide. With a view of 25 units and pieces of 10, each prefab gets 3 + 2 = 5 pieces.
  const float width = pieces.front()->get<BoxCollider2D>()->size().x;
  // Two pieces more than fit into the view: one is moved from behind to ahead, and narrow windows show more of the shore at the finish.
  const int count = static_cast<int>(std::ceil(GetView().width / width)) + 2;
  for (auto& prefab : pieces)
    for (int i = 0; i < count; ++i) {
      // Positions are centres: the first piece begins exactly at the left edge of the view, and
      // the others follow without a gap.
      const float x = GetView().lower().x + width * (static_cast<float>(i) + 0.5f);
      SpawnedBackgrounds.push_back(instantiate(prefab, {x, 0, 0}, glm::quat(1, 0, 0, 0)));
      SpawnedBackgrounds.back()->get<BackgroundGeneration>()->SetRepeat(count);
    }
}

void LevelGenerator::CreateStart(float offset) {
  startObject = instantiate(GetCurrentLevelData()->startPrefab, {leftEdge + offset, 0, 0}, glm::quat(1, 0, 0, 0));
  GameManager::Instance->SetStartLine(startObject->get<StartLine>());
  Confine(*startObject);
}

// Needs the object from `CreateStart`, because the first rafts are placed by the position of the
// bridge.
void LevelGenerator::SetUpLevel() {
  CreateFinish();
  CreateStartingPlatforms();
}

void LevelGenerator::CreateFinish() {
  const auto finish = instantiate(GetCurrentLevelData()->finishPrefab, {GetLevelLength(), 0, 0}, glm::quat(1, 0, 0, 0));
  GameManager::Instance->SetFinishPodium(finish->get<FinishPodium>());
  Confine(*finish);
}

// In each lane one raft waits at the bridge, and up to two more drift ahead of it.
void LevelGenerator::CreateStartingPlatforms() {
  const float bridge = startObject->transform->position().x;
  // Speed 0 lets these rafts wait. They are placed first, so that the drifting ones have to find
  // room around them.
  for (int lane = 0; lane < numberOfLanes; ++lane) SpawnPlatform(ANY, lane, 0, bridge + 7, false);
  for (int lane = 0; lane < numberOfLanes; ++lane)
    for (const glm::vec2 range : {glm::vec2(15, 18.1f), glm::vec2(13, 20.1f)}) {
      // The two ranges overlap, so the second raft may hit the first; `Place` then leaves it out,
      // and the lane starts with fewer rafts.
      const float speed = Random::range(1.f, 1.7f);
      SpawnPlatform(ANY, lane, speed, bridge + Random::range(range.x, range.y), false);
    }
}

// ---- During the race

void LevelGenerator::LevelGenerate() {
  // Comes before the new rafts, so that those out of view no longer count as part of the lanes.
  CleanupPlatforms(false);
  // The curve is read at the player's progress and holds percentages: a value of 50 becomes 0.5.
  const float difficulty = GetCurrentLevelData()->LevelLengthDifficulty.at(GameManager::Instance->GetPlayerNibbet()->GetProgression()) / 100;
  for (const bool front : {false, true})
    for (int lane = 0; lane < numberOfLanes; ++lane) GenerateLane(lane, front, difficulty);
}

// Rafts that come from behind are faster than usual, and rafts ahead are slower, so that both drift into view. Their speed is
// adapted to the player's raft, which the view follows.
void LevelGenerator::GenerateLane(int lane, bool front, float difficulty) {
  const auto& [base, spread] = std::pair(GetCurrentLevelData()->platformSpeed.x, GetCurrentLevelData()->platformSpeed.y);
  // Drawn anew for each lane and side. With a base speed of 2, a spread of 1, a difficulty of 0.5
  // and a `way` of 1, a raft from ahead gets 1 to 1.5 and one from behind 3 to 3.5, before it is
  // adapted to the player's raft.
  const float way = Random::range(0.4f, 1.7f);
  const float least = front ? base - way : base + way;
  float speed = std::max(kSlowest, Random::range(least, front ? base - way + difficulty * spread : base + way + difficulty * spread));
  if (const auto players = GameManager::Instance->GetPlayerNibbet()->currentPlatform) {
    const float mine = players->GetPlatformSpeed();
    if (!front && mine > speed) speed = 2 * speed - mine + kSlowest;
    if (front && mine < speed) speed = mine + 0.4f;
  }
  // The last two arguments are both `front`: only rafts from ahead carry stars or tokens, those
  // from behind come empty.
  const bool hasCome = static_cast<bool>(SpawnPlatform(ANY, lane, speed, front, front));
  if (!hasCome && !front) PushOn(lane, speed);
}

// While the player's raft hardly moves, a slow raft at the left edge of the view could block new ones for good. Such a raft gets
// the speed of the raft that had no room, unless one that stands still is in the way: each push would drive the rafts into it.
void LevelGenerator::PushOn(int lane, float speed) {
  const auto players = GameManager::Instance->GetPlayerNibbet()->currentPlatform;
  if (!players || players->GetPlatformSpeed() >= kWaiting) return;
  const auto platforms = GetPlatformsInLane(lane);
  if (std::ranges::any_of(platforms, [](auto& platform) { return platform->isStatic; })) return;
  for (auto& platform : platforms) {
    // Also true for a raft that is still wholly outside on the left, as it takes up the same room.
    const bool isAtEdge = platform->transform->position().x - platform->GetExtents() < GetView().lower().x;
    if (isAtEdge && platform->GetPlatformSpeed() < speed) platform->SetSpeed(speed, false);
  }
}

// ---- Rafts

glm::vec2 LevelGenerator::LanePosition(int lane, float x) const {
  return {x, transform->position().y + distanceBetweenLanes * static_cast<float>(lane)};
}

// Draws a row by its weight. With chances of 5, 3 and 2, a drawn 6 becomes 1 after the first row
// and -2 after the second, so the second is chosen. A row with chance 0 is never chosen, and if no
// row has a chance the result is null, which callers must handle. The pointer leads into the level
// data and is not owned.
const PlatformPrefab* LevelGenerator::ChoosePlatform(int platformIndex) const {
  const auto& rows = GetCurrentLevelData()->platformPrefabs;
  if (platformIndex != ANY) return &rows.at(static_cast<std::size_t>(platformIndex));
  const int total = std::accumulate(rows.begin(), rows.end(), 0, [](int sum, auto& row) { return sum + row.spawnChance; });
  int drawn = Random::range(0, total);
  for (auto& row : rows) {
    drawn -= row.spawnChance;
    if (drawn < 0) return &row;
  }
  return nullptr;
}

Ref<Platform> LevelGenerator::SpawnPlatform(int platformIndex, int lane, float speed, bool spawnCoin, bool front) {
  const auto* row = ChoosePlatform(platformIndex);
  if (!row) return {};
  const float extent = row->prefab->get<Platform>()->GetExtents();
  // Puts the raft just outside, with its near side on the edge of the view. For a view from 0 to
  // 20 and an extent of 1.5 that is 21.5 or -1.5.
  const float x = front ? GetView().upper().x + extent : GetView().lower().x - extent;
  const auto platform = Place(*row, lane, speed, x);
  if (platform && spawnCoin) PutSomethingOn(platform);
  return platform;
}

Ref<Platform> LevelGenerator::SpawnPlatform(int platformIndex, int lane, float speed, float posX, bool spawnCoin) {
  const auto* row = ChoosePlatform(platformIndex);
  const auto platform = row ? Place(*row, lane, speed, posX) : Ref<Platform>();
  if (platform && spawnCoin) PutSomethingOn(platform);
  return platform;
}

// In the middle lane, unless a creature's raft is there, on which the new one could lie.
Ref<Platform> LevelGenerator::SpawnPlatformAtFinish(float speed) {
  const auto* row = ChoosePlatform(ANY);
  if (!row) row = &GetCurrentLevelData()->platformPrefabs.front();
  int lane = numberOfLanes / 2;
  // Each pass tests the lane chosen so far. With three lanes, lane 1 is kept if no needed raft is
  // there; otherwise lane 0 is tried, and if that is taken too, lane 2 is used without a further
  // test.
  for (int other : {0, numberOfLanes - 1})
    if (std::ranges::any_of(GetPlatformsInLane(lane), [](auto& platform) { return platform->IsNeeded(); })) lane = other;
  RemovePlatformsInLane(lane);
  // Calls `Create` directly, since `Place` refuses rafts that reach the finish line, and this one
  // has to touch it.
  return Create(*row, lane, speed, GetLevelLength() - kTouchesFinish);
}

// The whole raft must lie before the finish line, not just its centre, and its full width must be
// free in the lane.
Ref<Platform> LevelGenerator::Place(const PlatformPrefab& row, int lane, float speed, float x) {
  const float extent = row.prefab->get<Platform>()->GetExtents();
  const bool isOnCourse = lane >= 0 && lane < numberOfLanes && x + extent < GetLevelLength();
  return isOnCourse && IsSpaceFree(LanePosition(lane, x), extent) ? Create(row, lane, speed, x) : Ref<Platform>();
}

Ref<Platform> LevelGenerator::Create(const PlatformPrefab& row, int lane, float speed, float x) {
  const glm::vec3 position(LanePosition(lane, x), transform->position().z);
  const auto platform = instantiate(row.prefab, position, glm::quat(1, 0, 0, 0))->get<Platform>();
  platform->SetSpeed(speed, false);
  platform->SetLane(lane);
  // Lane 0 gets layer -1, lane 2 gets -3: the lower the lane, the higher its layer.
  platform->SetLayer(-(lane + 1));
  // A raft made during a pause stands still like the others until `PauseAllPlatforms(false)` sets
  // them all moving.
  platform->SetMoving(!GameManager::Instance->gamePaused);
  ++numberOfPlatformsSpawned;
  return SpawnedPlatforms.emplace_back(platform);
}

bool LevelGenerator::IsSpaceFree(glm::vec2 position, float platformExtents) const {
  // One ray from the right end of the raft to its left end, which meets only objects on the layer
  // `MovingPlatform`.
  return !Physics2D::ray(position + glm::vec2(platformExtents, 0), {-1, 0}, 2 * platformExtents, Layers::mask({"MovingPlatform"}));
}

// One raft of each batch carries a star; the others may carry a token.
void LevelGenerator::PutSomethingOn(Ref<Platform> platform) {
  // `Create` has already counted this raft, so the number is at least 1. With batches of 30, rafts
  // 30 and 60 have place 0, where the star's place for the batch is drawn. A batch size of 0 would
  // divide by zero; the plain count is used instead, and no new place is drawn.
  const int place = platformBatchSize > 0 ? numberOfPlatformsSpawned % platformBatchSize : numberOfPlatformsSpawned;
  if (place == 0) platformToSpawnCoin = Random::range(static_cast<int>(platformGeneratedOn.x), static_cast<int>(platformGeneratedOn.y));
  auto& boosters = *GameManager::Instance->boosterController;
  // While the coin generator is active, every raft that comes here gets a star, and none gets a
  // token.
  if (place == platformToSpawnCoin || boosters.IsBoosterActive(Boosters::CoinGenerator))
    SpawnCoinOnPlatform(platform);
  else
    boosters.TrySpawnBoosterToken(platform);
}

void LevelGenerator::SpawnCoinOnPlatform(Ref<Platform> platform) {
  instantiate(GetCurrentLevelData()->rewardPrefabs.at(0))->get<Coin>()->SetPlatform(platform);
}

std::vector<Ref<Platform>> LevelGenerator::GetAllSpawnedPlatforms() const { return Living(SpawnedPlatforms); }

// Rafts that are needed stay, even far out of view. With `removeStatic`, those that stand still go
// as well, also in the middle of the view.
void LevelGenerator::CleanupPlatforms(bool removeStatic) {
  const auto view = GetView();
  for (auto& platform : GetAllSpawnedPlatforms()) {
    const float x = platform->transform->position().x, extent = platform->GetExtents();
    const bool isOutOfView = view.upper().x < x - extent || view.lower().x > x + extent;
    if (!platform->IsNeeded() && (isOutOfView || (removeStatic && platform->isStatic))) DestroyPlatform(platform);
  }
}

void LevelGenerator::RemovePlatformsInLane(int lane) {
  for (auto& platform : GetPlatformsInLane(lane))
    if (!platform->IsNeeded()) DestroyPlatform(platform);
}

// The ref is taken by value, because a reference into `SpawnedPlatforms` would change its target
// while the list is being erased.
void LevelGenerator::DestroyPlatform(Ref<Platform> platform) {
  std::erase(SpawnedPlatforms, platform);
  destroy(platform->object);
}

std::vector<Ref<Platform>> LevelGenerator::GetPlatformsInLane(int laneIndex) const {
  auto platforms = GetAllSpawnedPlatforms();
  std::erase_if(platforms, [laneIndex](auto& platform) { return platform->GetLane() != laneIndex; });
  return platforms;
}

std::vector<Ref<Platform>> LevelGenerator::GetAllPlatformsInView(bool isStatic) const {
  auto platforms = GetAllSpawnedPlatforms();
  std::erase_if(platforms, [&, view = GetView()](auto& platform) {
    // The margin is the full width, twice what the raft needs, so rafts slightly outside count
    // too. With an extent of 1 and a view up to 20, a raft at 21.9 is still included.
    const float x = platform->transform->position().x, width = 2 * platform->GetExtents();
    return platform->isStatic != isStatic || view.upper().x <= x - width || view.lower().x >= x + width;
  });
  return platforms;
}

// Returns the nearest raft with a greater x in the same lane; `<=` also drops the given raft
// itself. A new one comes at the right edge with the same speed, so that the gap stays the same.
// The result is empty if there is no room for it, for instance close to the finish.
Ref<Platform> LevelGenerator::GetPlatformAhead(const Platform& platform) {
  const auto x = [](auto& each) { return each->transform->position().x; };
  auto ahead = GetPlatformsInLane(platform.GetLane());
  std::erase_if(ahead, [&](auto& each) { return x(each) <= platform.transform->position().x; });
  if (ahead.empty()) return SpawnPlatform(ANY, platform.GetLane(), platform.GetPlatformSpeed(), false, true);
  return *std::min_element(ahead.begin(), ahead.end(), [&](auto& a, auto& b) { return x(a) < x(b); });
}

void LevelGenerator::PauseAllPlatforms(bool pause) {
  for (auto& platform : GetAllSpawnedPlatforms()) platform->SetMoving(!pause);
}

// ---- Creatures

Ref<PlayerNibbet> LevelGenerator::CreatePlayerNibbet() { return instantiate(playerNibbetPrefab)->get<PlayerNibbet>(); }

Ref<EnemyNibbet> LevelGenerator::CreateEnemyNibbet(Ref<Transform> slider, const std::string& animalKey) {
  const auto enemy = enemies.emplace_back(instantiate(enemyNibbetPrefab)->get<EnemyNibbet>());
  enemy->animalKey = animalKey;
  // The default for animals without the parameter. Otherwise a value of 0 gives 0.5, 1 gives 1 and
  // 2 gives 1.5.
  enemy->SetRunSpeed(1);
  for (auto& [parameter, value] : AnimalManager::Instance->data->GetValue(animalKey).animalParams)
    if (parameter == SLOW_FAST) enemy->SetRunSpeed(static_cast<float>(value) * 0.5f + 0.5f);
  enemy->SetDecisionTime(GetCurrentLevelData()->enemyDecisionTime);
  enemy->SetSkin(AnimalManager::Instance->GetFullSkinName(animalKey));
  enemy->CreateHandle(slider);
  return enemy;
}

std::vector<Ref<EnemyNibbet>> LevelGenerator::GetEnemies() const { return Living(enemies); }

void LevelGenerator::PauseEnemies(bool pause) {
  for (auto& enemy : GetEnemies()) enemy->Pause(pause);
}
void LevelGenerator::SpeedUpEnemies() {
  for (auto& enemy : GetEnemies()) enemy->SpeedUp();
}
void LevelGenerator::RestartEnemies() {
  for (auto& enemy : GetEnemies()) enemy->Restart();
}

// Counts 5 units to each side of the platform's position as part of it. The list keeps refs to
// platforms that have been removed since, hence the test of `side`.
bool LevelGenerator::IsSidePlatformInView() const {
  const auto view = GetView();
  return std::any_of(SpawnedSidePlatforms.begin(), SpawnedSidePlatforms.end(), [&](auto& side) {
    return side && view.upper().x > side->transform->position().x - 5 && view.lower().x < side->transform->position().x + 5;
  });
}

// Returns none while another side platform is in view or once the player has passed three quarters
// of the course, which is 150 on a course of 200.
Ref<SceneObject> LevelGenerator::CreateSidePlatform() {
  if (IsSidePlatformInView() || GameManager::Instance->GetPlayerNibbet()->GetProgression() > kLastSidePlatform * GetLevelLength()) return {};
  const auto view = GetView();
  // Stands 4 units beyond the right edge, within the 5 units that `IsSidePlatformInView` allows.
  // It therefore counts as in view at once, and a second call cannot put another on top of it.
  const auto side = instantiate(GetCurrentLevelData()->sidePlatformPrefab, {view.upper().x + 4, view.lower().y, -1}, glm::quat(1, 0, 0, 0));
  SpawnedSidePlatforms.push_back(side);
  // Side platforms are not in `SpawnedPlatforms`, so `CleanupPlatforms` never reaches them; this
  // timer removes them.
  destroy(side, kSidePlatformSeconds);
  return side;
}

void LevelGenerator::SetNumberOfLanes(int lanes) {
  struct Places {
    float lowest, apart;
  };
  // The y of lane 0 and the distance between lanes. Five lanes lie at -3, -1.5, 0, 1.5 and 3. For
  // a number that is not listed, the lanes keep their present place and distance.
  static const std::map<int, Places> suitable{{2, {-1, 2}}, {3, {-2, 2}}, {4, {-3, 2}}, {5, {-3, 1.5f}}, {6, {-4, 1.5f}}};
  numberOfLanes = lanes;
  const auto places = suitable.find(lanes);
  if (places == suitable.end()) return;
  const auto position = transform->position();
  transform->setPosition({position.x, places->second.lowest, position.z});
  distanceBetweenLanes = places->second.apart;
}

void LevelGenerator::describe(Type<LevelGenerator>& type) {
  using Self = LevelGenerator;
  type.field("startingLevelData", &Self::startingLevelData).field("repeatingLevelData", &Self::repeatingLevelData);
  type.field("numberOfLanes", &Self::numberOfLanes).field("distanceBetweenLanes", &Self::distanceBetweenLanes);
  type.field("spawnInterval", &Self::spawnInterval).field("nextSpawnTime", &Self::nextSpawnTime);
  type.field("platformBatchSize", &Self::platformBatchSize).field("platformGeneratedOn", &Self::platformGeneratedOn);
  type.field("playerNibbetPrefab", &Self::playerNibbetPrefab).field("enemyNibbetPrefab", &Self::enemyNibbetPrefab);
  type.field("backgroundLanePrefab", &Self::backgroundLanePrefab).field("mainCamera", &Self::mainCamera);
  // Setting the field `numberOfLanes` alone leaves the places of the lanes as they are; this
  // method adapts them too.
  type.method("SetNumberOfLanes", &Self::SetNumberOfLanes);
}

}  // namespace nibbets::PetsRacing
