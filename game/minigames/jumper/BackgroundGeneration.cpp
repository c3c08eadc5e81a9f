/*
 * Keeps decorations standing around a given range of the grid and colours the sky by the player's
 * height. `onCreated` must run first, because it builds a pool for each kind of decoration.
 * `GenerateBackgrounds` then returns distant decorations to these pools and takes others for the
 * free points. The sky works apart from this, in `onLate`, from the camera's size and the player's
 * row.
 */
#include "game/minigames/jumper/BackgroundGeneration.h"

#include "engine/camera/CameraBrain.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {
namespace {

// Turns 17 with a step of 5 into 15, so that decorations keep to the same points while the range
// moves.
int AlignDown(int value, int step) { return step > 0 ? value - value % step : value; }

}  // namespace

void BackgroundGeneration::onCreated() {
  // This must come before the loop below, which keeps pointers into the vector that erasing would
  // upset. `Step` cuts off fractions, so a distance of 0.5 counts as 0, and the loops in `Spawn`
  // would never advance.
  std::erase_if(backgroundElementPositions, [](const BackgroundTypeOffsets& entry) {
    const bool isEndless = entry.Step().x <= 0 || entry.Step().y <= 0;
    if (isEndless) Log::error("BackgroundGeneration - a decoration needs a way from one to the next, across and up");
    return isEndless;
  });
  for (auto& entry : backgroundElementPositions) {
    auto& kind = kinds[entry.backgroundType];
    if (kind.first) continue;
    kind.first = &entry;
    std::vector<Ref<SceneObject>> pictures;
    for (auto& picture : backgroundElements)
      if (picture.type == entry.backgroundType) pictures.push_back(picture.prefab);
    const auto show = [](bool shown) { return [shown](Ref<SceneObject>& element) { element->setActive(shown); }; };
    kind.pool = std::make_unique<Pool<Ref<SceneObject>>>(
        [this, pictures] { return instantiate(Random::choice(pictures), Ref<Transform>(transform)); }, show(true), show(false));
  }
}

// ---- The sky

void BackgroundGeneration::MeasureSky() {
  // `size` is half the height of the view: a size of 5 and an aspect of 0.5 give a sky 5 wide and
  // 10 high.
  viewHeight = 2 * gameCamera->size;
  backgroundTransform->setLocalScale({viewHeight * gameCamera->aspect(), viewHeight, 1});
}

void BackgroundGeneration::onLate() {
  MeasureSky();
  ColourSky();
}

void BackgroundGeneration::ColourSky() {
  if (skyGradients.empty()) return;
  const int row = gameManager->player->playerHeight, rows = std::max(1, changeSkyGradient);
  // With three gradients of 10 rows each, row 25 uses index 2, and the clamp keeps row 95 at index
  // 2 as well.
  const int current = std::clamp(row / rows, 0, static_cast<int>(skyGradients.size()) - 1);
  const auto colourAt = [&](float shareOfView) {
    const float place = static_cast<float>(row - rows * current) + shareOfView * viewHeight / static_cast<float>(rows);
    return skyGradients[static_cast<std::size_t>(current)].at(place / static_cast<float>(rows));
  };
  matSky->setNumbers("_BottomColor", colourAt(-0.5f));
  matSky->setNumbers("_TopColor", colourAt(0.5f));
}

// ---- Decorations

void BackgroundGeneration::GenerateBackgrounds(int xMin, int xMax, int yMin, int yMax) {
  for (auto& [type, kind] : kinds) Release(kind, xMin, xMax, yMin, yMax);
  for (auto& entry : backgroundElementPositions) Spawn(entry, xMin, xMax, yMin, yMax);
}

// Decorations are released only beyond the range in which `Spawn` places them; otherwise those at the edge would come and go
// all the time.
void BackgroundGeneration::Release(Kind& kind, int xMin, int xMax, int yMin, int yMax) {
  const auto step = kind.first->Step();
  const auto beyond = glm::ivec2(kind.first->addToSpawningBounds) + step;
  std::erase_if(kind.shown, [&](const auto& each) {
    const auto [x, y] = each.first;
    // With a step of 4, no extra bounds and columns 0 to 20, `Spawn` fills columns -4 to 16, but
    // only those below -8 or above 24 are released.
    const bool isFar = x < xMin - 2 * step.x || x > xMax + beyond.x || y < yMin - beyond.y - step.y || y > yMax + beyond.y;
    if (isFar) kind.pool->release(each.second);
    return isFar;
  });
}

void BackgroundGeneration::Spawn(const BackgroundTypeOffsets& entry, int xMin, int xMax, int yMin, int yMax) {
  const auto more = glm::ivec2(entry.addToSpawningBounds);
  auto& kind = kinds.at(entry.backgroundType);
  const auto step = kind.first->Step();
  for (int y = AlignDown(yMin - more.y, step.y); y < yMax + more.y; y += entry.Step().y) {
    if (!FillsRow(entry, y / Grid::height)) continue;
    for (int x = AlignDown(xMin, step.x) - entry.Step().x; x < xMax + more.x; x += entry.Step().x) Place(kind, entry.backgroundType, {x, y});
  }
}

bool BackgroundGeneration::FillsRow(const BackgroundTypeOffsets& entry, int row) const {
  const int finish = gameManager->currentLevelHeight;
  // For a finish at row 30, a plain entry fills rows up to 29, one with `ignoreLevelEnd` also 30
  // and above, and one with `justLevelEnd` alone only row 30.
  if (row < finish || entry.ignoreLevelEnd) return !entry.justLevelEnd;
  return row == finish && entry.justLevelEnd;
}

void BackgroundGeneration::Place(Kind& kind, BackgroundObjectType type, Point point) {
  const auto fits = [&](const BackgroundPrefab& picture) { return picture.type == type && picture.FitsHeight(point.second); };
  // Taken points are skipped, so a second call for an overlapping range adds no double. A point
  // where no picture of the kind fits the height stays empty.
  if (kind.shown.count(point) || std::none_of(backgroundElements.begin(), backgroundElements.end(), fits)) return;
  const auto element = kind.shown[point] = kind.pool->take();
  element->transform->setPosition({glm::vec2(point.first, point.second) + kind.first->offset, 1});
}

void BackgroundGeneration::describe(Type<BackgroundGeneration>& type) {
  using Self = BackgroundGeneration;
  type.field("gameManager", &Self::gameManager).field("backgroundElementPositions", &Self::backgroundElementPositions);
  type.field("backgroundElements", &Self::backgroundElements).field("skyGradients", &Self::skyGradients);
  type.field("changeSkyGradient", &Self::changeSkyGradient).field("matSky", &Self::matSky).field("backgroundTransform", &Self::backgroundTransform);
  type.field("gameCamera", &Self::gameCamera);
  type.order(Hook::Late, CameraBrain::kLatePlace + 1);  // after the camera has moved, since the sky is fitted to its view
}

}  // namespace nibbets::JumperV3
