/*
 * Keeps one navigation grid in step with the enabled floors and obstacles, and answers questions
 * from it. Changes are only noted as they come: floorsChanged sets a flag, while add and remove
 * list the places concerned. The next question goes through upToDate, which looks for moved
 * obstacles, then makes a new grid if the floors differ or else rebuilds the tiles around the
 * noted places. Either raises the version, by which agents notice that their paths may be out of
 * date.
 */
#include "engine/navigation/NavMesh.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavGrid.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/WalkableFloor.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float kFarthest = 500;
constexpr glm::vec3 kStartReach{0.5f, 4, 0.5f};
constexpr glm::vec3 kEndReach{2.5f, 4, 2.5f};

// An obstacle with the corners at which it was last noted. The pointer does not own it, so the
// obstacle has to be removed before it is destroyed.
struct CutOut {
  NavObstacle* obstacle;
  std::uint32_t placeVersion;
  NavGrid::Corners corners;
};

struct State {
  std::unique_ptr<NavGrid> grid;
  std::vector<NavGrid::Floor> floors;
  std::vector<CutOut> cutOuts;
  std::vector<NavGrid::Corners> changed;  // where obstacles came and went since the last update
  bool floorsChanged = true;
  unsigned version = 0;
};
Static<State> state;

std::vector<NavGrid::Floor> markedFloors() {
  std::vector<NavGrid::Floor> floors;
  for (auto& floor : findAll<WalkableFloor>())
    if (floor->isActive()) floors.push_back({floor->corners(), floor->area});
  return floors;
}

void followObstacles(State& s) {
  for (auto& cutOut : s.cutOuts) {
    const auto version = cutOut.obstacle->transform->version();
    if (cutOut.placeVersion == version) continue;
    cutOut.placeVersion = version;
    auto corners = cutOut.obstacle->corners();
    if (corners == cutOut.corners) continue;
    // Both places count: the tiles around the old one can open again, and those around the new one
    // close.
    s.changed.push_back(std::exchange(cutOut.corners, std::move(corners)));
    s.changed.push_back(cutOut.corners);
  }
}

// Builds the tiles that have changed since the last update. Every question to the mesh updates it first.
void update(State& s) {
  followObstacles(s);
  auto changed = std::exchange(s.changed, {});
  std::vector<NavGrid::Corners> obstacles;
  for (auto& cutOut : s.cutOuts) obstacles.push_back(cutOut.corners);
  if (std::exchange(s.floorsChanged, false)) {
    auto floors = markedFloors();
    // The flag may be set although the floors are the same as before; the grid then stays. A new
    // grid takes in all obstacles at once, so the noted places need no work of their own.
    if (!s.grid || floors != s.floors) {
      s.floors = floors;
      s.grid = std::make_unique<NavGrid>(std::move(floors), obstacles);
      ++s.version;
      return;
    }
  }
  for (auto& corners : changed) s.grid->rebuildAround(corners, obstacles);
  if (!changed.empty()) ++s.version;
}

State& upToDate() {
  auto& s = *state;
  guarded([&] { update(s); }, [] { return "navigation mesh"; });
  // The callers use the grid without a check, so an empty one stands in when the update has left
  // none.
  if (!s.grid) s.grid = std::make_unique<NavGrid>(std::vector<NavGrid::Floor>(), std::vector<NavGrid::Corners>());
  return s;
}

}  // namespace

std::optional<NavPoint> NavMesh::sample(glm::vec3 point, float maxDistance, unsigned areas) {
  const auto reach = std::clamp(maxDistance, 0.0f, kFarthest);
  const auto spot = upToDate().grid->nearest(point, glm::vec3(reach, reach + 0.2f, reach), areas);
  if (!spot) return std::nullopt;
  // The search covers a box, whose corners lie farther off than maxDistance: with a limit of 2, a
  // place 1.5 away along both x and z is about 2.12 away and is refused.
  const auto distance = glm::length(spot->point - point);
  return distance <= maxDistance ? std::optional(NavPoint{spot->point, distance}) : std::nullopt;
}

NavPath NavMesh::findPath(glm::vec3 from, glm::vec3 to) {
  const auto& grid = *upToDate().grid;
  const auto start = grid.nearest(from, kStartReach, kAnyArea);
  const auto end = grid.nearest(to, kEndReach, kAnyArea);
  return start && end ? grid.path(*start, *end) : NavPath();
}

glm::vec3 NavMesh::onFloor(glm::vec3 point) { return upToDate().grid->onFloor(point); }
unsigned NavMesh::version() { return upToDate().version; }

void NavMesh::floorsChanged() { state->floorsChanged = true; }

void NavMesh::add(NavObstacle& obstacle) {
  state->cutOuts.push_back({&obstacle, obstacle.transform->version(), obstacle.corners()});
  state->changed.push_back(state->cutOuts.back().corners);
}

void NavMesh::remove(NavObstacle& obstacle) {
  auto& cutOuts = state->cutOuts;
  const auto found = std::find_if(cutOuts.begin(), cutOuts.end(), [&](auto& cutOut) { return cutOut.obstacle == &obstacle; });
  if (found == cutOuts.end()) return;
  // The stored corners, not the obstacle's present ones, tell which tiles it was cut out of.
  state->changed.push_back(std::move(found->corners));
  cutOuts.erase(found);
}

void NavMesh::install() {
  Types::add<WalkableFloor>("WalkableFloor");
  Types::add<NavObstacle>("NavObstacle");
  Types::add<NavAgent>("NavAgent");
  Engine::on(Phase::Agents, NavAgent::walkAll);
}

}  // namespace engine
