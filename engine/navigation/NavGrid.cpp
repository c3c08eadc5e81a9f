/*
 * Turns rectangles of floor and the obstacles on them into a tiled Detour mesh, and finds near
 * places and paths on it. The constructor fixes the bounds and builds each tile; rebuildAround
 * later builds again those that a changed obstacle can influence, within the same bounds. A search
 * goes in two steps: nearest yields a Spot, and path joins two of them. A Spot holds a polygon
 * number, which a rebuild of its tile makes void, so it has to be used before that. Without floors
 * the Detour objects are not set up, and nearest returns nothing.
 */
#include "engine/navigation/NavGrid.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

#include "engine/navigation/NavMesh.h"

namespace engine {
namespace {

constexpr float kCell = 0.125f;
constexpr float kStep = 0.05f;  // step of heights; it need only tell floors above one another apart
constexpr int kRadius = static_cast<int>(NavMesh::kAgentRadius / kCell);
constexpr int kBorder = kRadius + 3;  // cells of its neighbours that a tile must know
constexpr int kTile = 128;            // cells; a row of tiles is as deep as a house
constexpr float kTileSize = kTile * kCell;
constexpr float kAgentHeight = 2;
constexpr float kClimb = 0.4f;
constexpr int kLongestPath = 1024;
constexpr int kCornersOfPolygon = 6;

template <class T, void (*release)(T*)>
struct Release {
  void operator()(T* thing) const { release(thing); }
};
template <class T, void (*release)(T*)>
using Owned = std::unique_ptr<T, Release<T, release>>;

void require(bool done, const char* what) {
  if (!done) throw std::runtime_error(std::string("navigation: cannot ") + what);
}

// The outline of an obstacle as seen from above: the convex hull of its corners.
std::vector<glm::vec3> outline(NavGrid::Corners points) {
  // Sorted by x and then z, the points are walked forwards and then backwards, and each pass
  // yields one side of the hull. The last point of a pass is dropped because the next one begins
  // with it, so the list must not be empty. The eight corners of an upright box leave four points.
  std::sort(points.begin(), points.end(), [](auto& a, auto& b) { return std::pair(a.x, a.z) < std::pair(b.x, b.z); });
  std::vector<glm::vec3> hull;
  for (int side = 0; side < 2; ++side) {
    const auto start = hull.size();
    for (auto& p : points) {
      const auto turnsIn = [&] {
        const auto a = hull[hull.size() - 2], b = hull.back();
        return (b.x - a.x) * (p.z - a.z) - (b.z - a.z) * (p.x - a.x) <= 0;
      };
      while (hull.size() >= start + 2 && turnsIn()) hull.pop_back();
      hull.push_back(p);
    }
    hull.pop_back();
    std::reverse(points.begin(), points.end());
  }
  return hull;
}

// Makes the place of an obstacle impassable, also some way above and below the obstacle: the floor is tilted, so a flat
// box touches only a part of the floor that it covers.
void cutOut(rcContext& context, const NavGrid::Corners& obstacle, rcCompactHeightfield& field) {
  const auto around = outline(obstacle);
  // An outline without an area covers no ground, so there is nothing to cut out.
  if (around.size() < 3) return;
  const auto [low, high] = std::minmax_element(obstacle.begin(), obstacle.end(), [](auto& a, auto& b) { return a.y < b.y; });
  rcMarkConvexPolyArea(&context, glm::value_ptr(around[0]), static_cast<int>(around.size()), low->y - kAgentHeight, high->y + kAgentHeight,
                       RC_NULL_AREA, field);
}

}  // namespace

// The query keeps a pointer to the tiles, so it is declared after them and thereby destroyed
// first.
struct NavGrid::Mesh {
  Owned<dtNavMesh, dtFreeNavMesh> tiles{dtAllocNavMesh()};
  Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query{dtAllocNavMeshQuery()};
};

NavGrid::NavGrid(std::vector<Floor> floors, const std::vector<Corners>& obstacles) : floors_(std::move(floors)), mesh_(std::make_unique<Mesh>()) {
  if (floors_.empty()) return;
  low_ = high_ = floors_[0].corners[0];
  for (auto& floor : floors_)
    for (auto& corner : floor.corners) low_ = glm::min(low_, corner), high_ = glm::max(high_, corner);
  low_.y -= 1;
  high_.y += 1;
  tiles_ = {std::ceil((high_.x - low_.x) / kTileSize), std::ceil((high_.z - low_.z) / kTileSize)};

  // The number of tiles is rounded up to a power of two: 3 by 2 tiles make 6, then 8, which leaves
  // 4194304 / 8 = 524288 polygons for each. At the limit of 4096 tiles there are still 1024.
  const auto count = std::bit_ceil(static_cast<unsigned>(std::max(tiles_.x * tiles_.y, 1)));
  require(count <= 4096, "cover so large a floor");
  dtNavMeshParams parameters{};
  rcVcopy(parameters.orig, glm::value_ptr(low_));
  parameters.tileWidth = parameters.tileHeight = kTileSize;
  parameters.maxTiles = static_cast<int>(count);
  parameters.maxPolys = static_cast<int>((1u << 22) / count);  // the numbers of tile and polygon share 22 bits
  require(dtStatusSucceed(mesh_->tiles->init(&parameters)), "lay out the tiles");
  require(dtStatusSucceed(mesh_->query->init(mesh_->tiles.get(), 4096)), "prepare the search");
  for (int x = 0; x < tiles_.x; ++x)
    for (int z = 0; z < tiles_.y; ++z) buildTile(x, z, obstacles);
}

NavGrid::~NavGrid() = default;

void NavGrid::rebuildAround(const Corners& changed, const std::vector<Corners>& obstacles) {
  if (floors_.empty()) return;
  glm::vec3 low = changed.at(0), high = low;
  for (auto& corner : changed) low = glm::min(low, corner), high = glm::max(high, corner);
  const auto tileOf = [&](glm::vec3 point, float margin) {
    const auto tile = (point + margin - low_) / kTileSize;
    return glm::ivec2(std::clamp(tile.x, 0.0f, float(tiles_.x - 1)), std::clamp(tile.z, 0.0f, float(tiles_.y - 1)));
  };
  // A tile also reads 7 cells, 0.875 units, of its neighbours. With bounds that start at 0, a box
  // from x = 16.5 to 20 lies in tile 1, yet 15.625 / 16 gives 0, so tile 0 is built anew too.
  const auto first = tileOf(low, -kBorder * kCell), last = tileOf(high, kBorder * kCell);
  for (int x = first.x; x <= last.x; ++x)
    for (int z = first.y; z <= last.y; ++z) buildTile(x, z, obstacles);
}

// Builds one tile from the floors and obstacles, in place of the one that was there. The working
// area is wider than the tile by the border on each side, so that edges and obstacles just outside
// still narrow the floor inside.
void NavGrid::buildTile(int x, int z, const std::vector<Corners>& obstacles) {
  mesh_->tiles->removeTile(mesh_->tiles->getTileRefAt(x, z, 0), nullptr, nullptr);
  const glm::vec3 low(low_.x + static_cast<float>(x) * kTileSize, low_.y, low_.z + static_cast<float>(z) * kTileSize);
  const glm::vec3 high(low.x + kTileSize, high_.y, low.z + kTileSize);
  const glm::vec3 border(kBorder * kCell, 0, kBorder * kCell);
  const auto from = low - border, to = high + border;

  rcContext context(false);
  Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
  constexpr int width = kTile + 2 * kBorder;
  require(rcCreateHeightfield(&context, *solid, width, width, glm::value_ptr(from), glm::value_ptr(to), kCell, kStep), "make a tile");
  for (auto& floor : floors_) {
    const auto* c = floor.corners.data();
    // The two triangles share the diagonal from corner 0 to corner 2, so the corners have to go
    // round the rectangle. Areas are stored one higher, because 0 is Recast's mark for impassable.
    for (auto& triangle : {std::array{c[0], c[1], c[2]}, std::array{c[0], c[2], c[3]}})
      rcRasterizeTriangle(&context, glm::value_ptr(triangle[0]), glm::value_ptr(triangle[1]), glm::value_ptr(triangle[2]),
                          static_cast<unsigned char>(std::clamp(floor.area, 0, 15) + 1), *solid);
  }
  Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field(rcAllocCompactHeightfield());
  require(rcBuildCompactHeightfield(&context, static_cast<int>(kAgentHeight / kStep), static_cast<int>(kClimb / kStep), *solid, *field),
          "read a tile");
  // The obstacles must be cut out before the erosion, which then keeps the agent's radius away
  // from them as it does from the edges of the floor.
  for (auto& obstacle : obstacles) cutOut(context, obstacle, *field);
  require(rcErodeWalkableArea(&context, kRadius, *field), "keep off the edges");
  require(rcBuildRegionsMonotone(&context, *field, kBorder, 0, 0), "find regions");

  Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
  Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
  require(rcBuildContours(&context, *field, 1, 0, *contours), "find outlines");
  require(rcBuildPolyMesh(&context, *contours, kCornersOfPolygon, *mesh), "make polygons");
  // A tile without floor, or one wholly blocked, stays empty; the old one is already gone.
  if (mesh->npolys == 0) return;
  for (int i = 0; i < mesh->npolys; ++i) {
    --mesh->areas[i];  // back to the game's numbers: the builder needs 0 for impassable places, the game for plain floor
    // Each area gets a bit of its own, which nearest compares with its mask: area 3 was stored as
    // 4, comes back as 3 and gets the flag 8. Flags have 16 bits, hence the limit of 15 above.
    mesh->flags[i] = static_cast<unsigned short>(1 << mesh->areas[i]);
  }

  dtNavMeshCreateParams parameters{};
  parameters.verts = mesh->verts;
  parameters.vertCount = mesh->nverts;
  parameters.polys = mesh->polys;
  parameters.polyAreas = mesh->areas;
  parameters.polyFlags = mesh->flags;
  parameters.polyCount = mesh->npolys;
  parameters.nvp = mesh->nvp;
  parameters.walkableHeight = kAgentHeight;
  parameters.walkableRadius = NavMesh::kAgentRadius;
  parameters.walkableClimb = kClimb;
  parameters.tileX = x;
  parameters.tileY = z;
  rcVcopy(parameters.bmin, mesh->bmin);
  rcVcopy(parameters.bmax, mesh->bmax);
  parameters.cs = kCell;
  parameters.ch = kStep;
  parameters.buildBvTree = true;
  unsigned char* data = nullptr;
  int size = 0;
  require(dtCreateNavMeshData(&parameters, &data, &size), "finish a tile");
  // With DT_TILE_FREE_DATA the mesh owns the data once the tile is added, and frees it on removal.
  // After a failure the data must be freed here.
  if (dtStatusFailed(mesh_->tiles->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) {
    dtFree(data);
    throw std::runtime_error("navigation: cannot add a tile");
  }
}

std::optional<NavGrid::Spot> NavGrid::nearest(glm::vec3 point, glm::vec3 reach, unsigned areas) const {
  dtQueryFilter filter;
  filter.setIncludeFlags(static_cast<unsigned short>(areas));
  Spot spot;
  if (floors_.empty()) return std::nullopt;
  mesh_->query->findNearestPoly(glm::value_ptr(point), glm::value_ptr(reach), &filter, &spot.polygon, glm::value_ptr(spot.point));
  if (!spot.polygon) return std::nullopt;
  spot.point = onFloor(spot.point);
  return spot;
}

// Finds a chain of polygons first, then pulls the line through it straight, so that between start
// and end there are corners only where the way bends. Without any polygon the path keeps its
// status Invalid.
NavPath NavGrid::path(const Spot& from, const Spot& to) const {
  const dtQueryFilter filter;
  dtPolyRef polygons[kLongestPath];
  int count = 0;
  mesh_->query->findPath(from.polygon, to.polygon, glm::value_ptr(from.point), glm::value_ptr(to.point), &filter, polygons, &count, kLongestPath);
  NavPath path;
  if (count == 0) return path;
  auto end = to.point;
  // If the goal cannot be reached or lies beyond 1024 polygons, the chain ends in some other
  // polygon. The path then leads to the point of that polygon which is nearest to the goal.
  path.status = polygons[count - 1] == to.polygon ? NavPathStatus::Complete : NavPathStatus::Partial;
  if (path.status == NavPathStatus::Partial)
    mesh_->query->closestPointOnPoly(polygons[count - 1], glm::value_ptr(to.point), glm::value_ptr(end), nullptr);

  std::vector<glm::vec3> corners(kLongestPath);
  int cornerCount = 0;
  mesh_->query->findStraightPath(glm::value_ptr(from.point), glm::value_ptr(end), polygons, count, glm::value_ptr(corners[0]), nullptr, nullptr,
                                 &cornerCount, kLongestPath);
  corners.resize(static_cast<std::size_t>(cornerCount));
  for (auto& corner : corners) path.corners.push_back(onFloor(corner));
  return path;
}

// Returns the point at the exact height of its floor, since the mesh knows heights only in coarse steps.
glm::vec3 NavGrid::onFloor(glm::vec3 point) const {
  // Infinity lets the first floor that covers the point win; after that the one nearest in height
  // does, so a point upstairs stays upstairs.
  float best = INFINITY;
  for (auto& floor : floors_) {
    const auto& c = floor.corners;
    const auto along = c[3] - c[0], across = c[1] - c[0], way = point - c[0];
    const auto area = along.x * across.z - along.z * across.x;
    if (area == 0) continue;
    // The shares of the two sides that lead from corner 0 to the point, seen from above. If the
    // first side rises by 2, a point a quarter along it has u = 0.25 and v = 0, and lies 0.5
    // higher than corner 0.
    const auto u = (way.x * across.z - way.z * across.x) / area, v = (along.x * way.z - along.z * way.x) / area;
    const auto outside = std::max({-u, u - 1, -v, v - 1});
    const auto height = c[0].y + u * along.y + v * across.y;
    if (outside < 1e-4f && std::abs(height - point.y) < std::abs(best - point.y)) best = height;
  }
  return std::isfinite(best) ? glm::vec3(point.x, best, point.z) : point;
}

}  // namespace engine
