/*
 * Fills the cells around the view with leaves and items at short intervals, and returns leaves far
 * from the view to their pools. A cell, once made, stays in `gridTiles` with its `PlatformInfo`
 * until `Clear` deletes it, so a leaf that comes back into view keeps its type and break state.
 * `onCreated` must build the stocks before a cell can be filled. `Init` then sets the level on
 * which the rolls depend and starts the timer's work. `GetPlatformAbove` and `GetPlatformBelow`
 * can also make leaves outside the view.
 */
#include "game/minigames/jumper/LevelGenerator.h"

#include <cmath>

#include "game/backbone/camera/CameraExtentions.h"
#include "game/minigames/jumper/BackgroundGeneration.h"
#include "game/minigames/jumper/CurrencyItem.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/OnOffPlatform.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::JumperV3 {
namespace {

constexpr float kOnOffInterval = 2;
constexpr int kRowsWithoutItems = 2;  // number of lowest and of highest rows without items

// Finds the row that a random number from 0 to 100 stands for; returns none when it is higher than the sum of all spawn chances.
template <class Kind>
const SpawnRow<Kind>* RowAt(const std::vector<SpawnRow<Kind>>& rows, float roll) {
  float sum = 0;
  for (auto& row : rows) {
    // Each row owns the part of the scale above the sum so far. With chances of 50 and 30, a roll
    // of 50 gives the first row, 51 to 80 the second, and 0 or 81 none.
    if (roll > sum && roll <= sum + row.spawnChance) return &row;
    sum += row.spawnChance;
  }
  return nullptr;
}

}  // namespace

// ---- Lifecycle

template <class T, class Kind>
LevelGenerator::Stock<T> LevelGenerator::MakeStock(const std::vector<SpawnRow<Kind>>& rows, Kind kind) {
  // The pool keeps this function and may call it later, so `rows` must be a list that lives as
  // long as the stock, not a temporary one. The first row of the right type supplies the prefab;
  // further rows of that type affect only the odds and levels.
  const auto make = [this, &rows, kind] {
    for (auto& row : rows)
      if (row.type == kind) return instantiate(row.prefab, Ref<Transform>(transform))->template get<T>();
    throw std::logic_error("the tower has no template for a leaf or thing that its rules ask for");
  };
  const auto show = [](bool shown) { return [shown](Ref<T>& thing) { thing->object->setActive(shown); }; };
  return {{make, show(true), show(false)}, {}};
}

void LevelGenerator::onCreated() {
  if (!Instance.claim(this)) return;
  // Both lists must name each value of their enum, since the stocks are looked up with `at`, which
  // throws for a missing type.
  for (auto type : {PlatformType::Normal, PlatformType::Collapsing, PlatformType::OnOff, PlatformType::CollapsingFast, PlatformType::Finish})
    platformStocks.emplace(type, MakeStock<BasePlatform>(platforms, type));
  for (auto type : {PlatformItemType::Currency, PlatformItemType::Booster, PlatformItemType::AdForBooster, PlatformItemType::BoosterToken})
    itemStocks.emplace(type, MakeStock<PlatformItem>(platformItems, type));
}

void LevelGenerator::Init() {
  currentLevel = GameManager::LoadSavedData() + 1;
  Log::info("current Level: " + std::to_string(currentLevel));
  generateTime = USUAL_GENERATE_TIME;
  isGenerating = true;
}

void LevelGenerator::onFrame() {
  // The time also adds up while generation is off, so the first frame after it is turned on may
  // already fill cells.
  currentGenerateTime += Time::delta();
  if (!isGenerating || currentGenerateTime < generateTime) return;
  currentGenerateTime = 0;
  GenerateLevel();
}

// ---- The tower around the view

LevelGenerator::Range LevelGenerator::RangeAroundView() const {
  const auto low = CameraExtentions::BoundsMin(mainCamera), high = CameraExtentions::BoundsMax(mainCamera);
  // The cast rounds toward zero. If the gap were 4, a left edge at -7 would give -4, which lies
  // inside the view; the margin of two gaps then moves the limit out to -12.
  const auto column = [](float x) { return static_cast<int>(x / Grid::gap) * Grid::gap; };
  const auto row = [](float y) { return static_cast<int>(std::nearbyint(y / Grid::height)) * Grid::height; };
  return {column(low.x) - 2 * Grid::gap, column(high.x) + 2 * Grid::gap, row(low.y) - Grid::height, row(high.y) + Grid::height};
}

void LevelGenerator::GenerateLevel() {
  const auto range = RangeAroundView();
  if (backgroundGeneration) backgroundGeneration->GenerateBackgrounds(range.xMin, range.xMax, range.yMin, range.yMax);
  // Far leaves go back first, so that the new cells can reuse them. The rows are then filled from
  // the bottom up, because `LeavesAWayUp` looks at the row below.
  ReleaseFarPlatforms(range);
  for (int y = std::max(0, range.yMin); y < range.yMax; y += Grid::height)
    for (int x = range.xMin; x < range.xMax; x += Grid::gap) FillCell({x, y});
}

// A cell may stay without a leaf only if each leaf below it still has another leaf above it. Otherwise the creature could
// get stuck on that leaf.
bool LevelGenerator::LeavesAWayUp(glm::ivec2 gap) const {
  // The state stays `Occupied` while a leaf is out of view, so such a leaf counts here too.
  const auto isLeaf = [this](glm::ivec2 position) {
    const auto tile = GetTile(position);
    return tile && tile->state == GridTile::State::Occupied;
  };
  // A cell that was not made yet does not count as empty. When its turn comes, it sees the gap
  // beside it and has to take a leaf if the one below needs it.
  const auto isEmpty = [&](glm::ivec2 position) { return GetTile(position) && !isLeaf(position); };
  const auto left = Grid::DownLeft(gap), right = Grid::DownRight(gap);
  return !(isLeaf(left) && isEmpty(Grid::UpLeft(left))) && !(isLeaf(right) && isEmpty(Grid::UpRight(right)));
}

// One cell in five has no leaf, unless `LeavesAWayUp` forbids the gap.
void LevelGenerator::FillCell(glm::ivec2 position) {
  // For a known cell the type passed here has no effect: `SpawnPlatform` at most brings its old
  // leaf back. That branch only avoids a new roll.
  if (Grid::RowOf(position) == gameManager->currentLevelHeight)
    SpawnPlatform(position, PlatformType::Finish, false);
  else if (position.y == 0 || GetTile(position))
    SpawnPlatform(position, PlatformType::Normal, false);
  else
    SpawnPlatform(position, Random::range(0, 10) >= 8 && LeavesAWayUp(position));
}

// While the creature falls, all leaves stay, since the creature may land on one outside the view.
void LevelGenerator::ReleaseFarPlatforms(const Range& range) {
  if (gameManager->player->playerState == PlayerState::Falling) return;
  // `TakeAwayPlatform` erases from `active`, so the inner loop runs over a copy.
  for (auto& [type, stock] : platformStocks)
    for (const auto& platform : std::vector(stock.active)) {
      const auto place = platform->GetGridTile()->GetPlatformPos();
      if (place.x < range.xMin - Grid::gap / 2.f || place.x > range.xMax || place.y < range.yMin || place.y > range.yMax)
        TakeAwayPlatform(*platform->GetGridTile());
    }
}

// ---- Cells

Ref<GridTile> LevelGenerator::SpawnPlatform(glm::ivec2 position, bool empty) {
  return SpawnPlatform(position, empty ? PlatformType::Normal : RollPlatform(), empty);
}

// Returns a known cell as it is, whatever `type` and `empty` say. To replace its content, call
// `Clear` first.
Ref<GridTile> LevelGenerator::SpawnPlatform(glm::ivec2 position, PlatformType type, bool empty) {
  if (const auto known = GetTile(position)) {
    if (!known->enabled && !known->platform()) RestorePlatform(*known);
    return known;
  }
  // Cells above the finish get neither a leaf nor a `PlatformInfo`, so code that reads the info
  // must not assume that each cell has one.
  if (Grid::RowOf(position) > gameManager->currentLevelHeight) return AddTile(position, {});
  auto info = std::make_shared<PlatformInfo>();
  info->type = type;
  const auto tile = AddTile(position, empty ? Ref<BasePlatform>() : TakePlatform(info));
  tile->platformInfo = info;
  const auto item = SpawnPlatformItem(tile);
  // `NO_ITEM` must be written too: the default of 0 means `Currency`, and the leaf would come back
  // with an item it never had.
  info->savedPlatformItem = item ? static_cast<int>(item->GetPlatformItemType()) : PlatformInfo::NO_ITEM;
  return tile;
}

PlatformType LevelGenerator::RollPlatform() const {
  // A row that is not in the current level turns into a normal leaf; its chance does not pass to
  // the other rows.
  const auto* row = RowAt(platforms, static_cast<float>(Random::range(0, 100)));
  return row && row->IsInLevel(currentLevel) ? row->type : PlatformType::Normal;
}

Ref<BasePlatform> LevelGenerator::TakePlatform(std::shared_ptr<PlatformInfo> info) {
  const auto platform = platformStocks.at(info->type).Take();
  // Must come before `SetPlatformInfo`, which starts the leaf's timer with this interval.
  if (const auto leaf = platform.as<OnOffPlatform>()) leaf->interval = kOnOffInterval;
  platform->SetPlatformInfo(std::move(info));
  return platform;
}

Ref<GridTile> LevelGenerator::AddTile(glm::ivec2 position, Ref<BasePlatform> platform) {
  // The map owns the cells through pointers, so their addresses stay valid while it grows. The key
  // starts with y, which sorts the cells from the bottom up.
  auto& tile = gridTiles[{position.y, position.x}] = std::make_unique<GridTile>(position);
  if (platform) Put(platform, *tile);
  return tile.get();
}

// Leaves in odd rows are mirrored.
void LevelGenerator::Put(Ref<BasePlatform> platform, GridTile& tile) {
  tile.state = GridTile::State::Occupied;
  tile.SetPlatform(platform);
  platform->SetGridTile(&tile);
  platform->transform->setPosition(tile.GetPlatformPos());
  platform->transform->setLocalScale({Grid::IsEvenRow(tile.gridPos) ? 1 : -1, 1, 1});
}

void LevelGenerator::RestorePlatform(GridTile& tile) {
  // Gaps are enabled as well but stay without a leaf.
  tile.enabled = true;
  if (tile.state != GridTile::State::Occupied) return;
  // The leaf gets the same shared info as before, so a breaking leaf goes on from the picture it
  // had reached.
  Put(TakePlatform(tile.platformInfo), tile);
  const int waiting = tile.platformInfo->savedPlatformItem;
  if (waiting != PlatformInfo::NO_ITEM) SpawnPlatformItem(&tile, static_cast<PlatformItemType>(waiting));
}

// Keeps the cell and its state, which lets `RestorePlatform` bring the leaf back. The type in the
// info picks the stock, so it must not change while the leaf is on the tower.
void LevelGenerator::TakeAwayPlatform(GridTile& tile) {
  tile.enabled = false;
  const auto platform = tile.platform();
  if (!platform) return;
  platform->SetGridTile({});
  tile.SetPlatform({});
  platformStocks.at(tile.platformInfo->type).Release(platform);
}

Ref<GridTile> LevelGenerator::GetTile(glm::ivec2 position) const {
  const auto found = gridTiles.find({position.y, position.x});
  return found == gridTiles.end() ? Ref<GridTile>() : found->second.get();
}

void LevelGenerator::Clear(GridTile& tile) {
  // The leaf must be back in its pool before the cell is gone. After the erase, `tile` and other
  // references to the cell are invalid.
  TakeAwayPlatform(tile);
  gridTiles.erase({tile.gridPos.y, tile.gridPos.x});
}

// Finds the leaf on which a flight ends; makes one if the cell has none or its leaf is broken.
Ref<GridTile> LevelGenerator::GetPlatformAbove(glm::ivec2 position, int levelsUp) {
  const glm::ivec2 above{position.x, position.y + levelsUp * Grid::height};
  const auto tile = GetTile(above);
  if (tile && tile->state == GridTile::State::Occupied && tile->canBeInteracted) return tile;
  // Without this, `SpawnPlatform` would just return the known cell with its gap or broken leaf.
  if (tile) Clear(*tile);
  return SpawnPlatform(above, Grid::RowOf(above) == gameManager->currentLevelHeight ? PlatformType::Finish : PlatformType::Normal, false);
}

Ref<GridTile> LevelGenerator::GetPlatformBelow(glm::ivec2 position) {
  // Steps of two rows keep the row even or odd. From row 7 it tries rows 5, 3 and 1, skipping gaps
  // and broken leaves, and then returns none, which callers must expect.
  for (glm::ivec2 below{position.x, position.y - 2 * Grid::height}; below.y >= 0; below.y -= 2 * Grid::height) {
    const auto tile = GetTile(below);
    if (!tile) return SpawnPlatform(below, PlatformType::Normal, false);
    if (tile->canBeInteracted && tile->state == GridTile::State::Occupied) return tile;
  }
  return {};
}

std::vector<Ref<BasePlatform>> LevelGenerator::GetAllActivePlatforms() const {
  std::vector<Ref<BasePlatform>> all;
  for (auto& [type, stock] : platformStocks)
    if (type != PlatformType::Finish) all.insert(all.end(), stock.active.begin(), stock.active.end());
  return all;
}

std::vector<Ref<GridTile>> LevelGenerator::GetAllGridTiles() const {
  std::vector<Ref<GridTile>> all;
  for (auto& [place, tile] : gridTiles) all.push_back(tile.get());
  return all;
}

glm::ivec2 LevelGenerator::GetGridPos(float worldX, float worldY) {
  // Rounds toward zero, since `fmod` keeps the sign: if the gap were 4, both 7 and -7 would end 4
  // from the origin.
  return {static_cast<int>(worldX - std::fmod(worldX, Grid::gap)), static_cast<int>(worldY - std::fmod(worldY, Grid::height))};
}

// ---- Items on the leaves

bool LevelGenerator::IsBoosterProgressWheelAvailable() const {
  // Looks only at the starting level, so the wheel stays available even after the tokens' last
  // level.
  return std::any_of(platformItems.begin(), platformItems.end(), [this](const PlatformItemPrefab& row) {
    return row.type == PlatformItemType::BoosterToken && row.startingSpawnLevel <= currentLevel;
  });
}

std::optional<PlatformItemType> LevelGenerator::RollItem() const {
  const auto* row = RowAt(platformItems, Random::range(0.f, 100.f));
  const bool isOffer = row && row->type == PlatformItemType::AdForBooster;
  if (row && row->IsInLevel(currentLevel) && !(isOffer && !AdServices::RewardedAdsEnabled())) return row->type;
  // With the coin generator on, a leaf that would have stayed without an item gets currency. This
  // includes offers dropped because rewarded ads are off.
  if (gameManager->isCoinGeneratorActive) return PlatformItemType::Currency;
  return {};
}

Ref<PlatformItem> LevelGenerator::SpawnPlatformItem(Ref<GridTile> tile) {
  const int finish = gameManager->currentLevelHeight;
  if (tile->Row() == finish) {
    const auto reward = SpawnPlatformItem(tile, PlatformItemType::Currency);
    reward.as<CurrencyItem>()->SetCurrency(CurrencyItem::finishAmount, gameManager->finalReward.name);
    return reward;
  }
  // With the finish at row 20, rows 2 to 17 can get items, while rows 0, 1, 18 and 19 stay bare.
  if (tile->Row() < kRowsWithoutItems || tile->Row() >= finish - kRowsWithoutItems || tile->state != GridTile::State::Occupied) return {};
  const auto type = RollItem();
  return type ? SpawnPlatformItem(tile, *type) : Ref<PlatformItem>();
}

Ref<PlatformItem> LevelGenerator::SpawnPlatformItem(Ref<GridTile> tile, PlatformItemType type) {
  const auto item = itemStocks.at(type).Take();
  // An item from the pool must lose its old handlers before `Init` adds new ones. The position
  // must also be set before, because `Init` adds the item's offset to it.
  item->ClearReferences();
  item->transform->setPosition(tile->GetPlatformPos());
  item->Init(tile);
  return item;
}

// A second call for the same item does nothing, since the item is no longer in `active`.
void LevelGenerator::ReleasePlatformItem(Ref<PlatformItem> item) { itemStocks.at(item->GetPlatformItemType()).Release(item); }

void LevelGenerator::describe(Type<LevelGenerator>& type) {
  using Self = LevelGenerator;
  type.field("platforms", &Self::platforms).field("platformItems", &Self::platformItems).field("mainCamera", &Self::mainCamera);
  type.field("gameManager", &Self::gameManager).field("backgroundGeneration", &Self::backgroundGeneration);
}

}  // namespace nibbets::JumperV3
