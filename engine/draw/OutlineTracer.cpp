/*
 * Turns a grid of solid and empty cells into simplified outlines. `borders` collects directed
 * edges between solid and empty cells, `traceOutlines` chains them into closed loops, using them
 * up on the way, and `simplified` thins out the loops that run counter-clockwise. The direction
 * given to the edges matters to all later steps, since the sign of `area` tells islands from
 * holes.
 */
#include "engine/draw/OutlineTracer.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

using Corner = std::pair<int, int>;
using Loop = std::vector<glm::vec2>;
constexpr float kTolerance = 0.8f;  // cells by which a simplified outline may be off

float cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }

// Signed area by the shoelace formula: positive for counter-clockwise loops. The unit square from
// (0, 0) sums up 0 + 1 + 1 + 0 = 2, which gives 1.
float area(const Loop& loop) {
  float twice = 0;
  for (std::size_t i = 0; i < loop.size(); ++i) twice += cross(loop[i], loop[(i + 1) % loop.size()]);
  return twice / 2;
}

// The edges between solid and empty cells, each with the solid cell on its left.
std::multimap<Corner, Corner> borders(glm::ivec2 size, const std::function<bool(int, int)>& isSolid) {
  // Cells beyond the grid count as empty, so shapes that touch its rim still get closed outlines,
  // and `isSolid` is not asked about them.
  const auto solid = [&](int x, int y) { return x >= 0 && y >= 0 && x < size.x && y < size.y && isSolid(x, y); };
  std::multimap<Corner, Corner> edges;
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {
      if (!solid(x, y)) continue;
      if (!solid(x, y - 1)) edges.emplace(Corner(x, y), Corner(x + 1, y));
      if (!solid(x + 1, y)) edges.emplace(Corner(x + 1, y), Corner(x + 1, y + 1));
      if (!solid(x, y + 1)) edges.emplace(Corner(x + 1, y + 1), Corner(x, y + 1));
      if (!solid(x - 1, y)) edges.emplace(Corner(x, y + 1), Corner(x, y));
    }
  return edges;
}

// Simplifies a line: keeps only corners that stand out from the straight line between its ends.
void keepCorners(const Loop& points, std::size_t first, std::size_t last, Loop& kept) {
  const auto start = points[first], way = points[last] - start;
  std::size_t furthest = first;
  float most = kTolerance;
  for (auto i = first + 1; i < last; ++i) {
    const auto offset = points[i] - start;
    const float length = glm::length(way), away = length > 0 ? std::abs(cross(way, offset)) / length : glm::length(offset);
    if (away <= most) continue;
    most = away;
    furthest = i;
  }
  // Adds the start but not the end, which the next stretch adds as its own start; otherwise
  // corners would appear twice.
  if (furthest == first) return kept.push_back(start);
  keepCorners(points, first, furthest, kept);
  keepCorners(points, furthest, last, kept);
}

Loop simplified(Loop loop) {
  // A closed loop has no ends to draw a straight line between, so it is split at the corner
  // furthest from the first one.
  const auto far = std::max_element(loop.begin(), loop.end(), [&](auto a, auto b) { return glm::distance(a, loop[0]) < glm::distance(b, loop[0]); });
  const auto half = static_cast<std::size_t>(far - loop.begin());
  loop.push_back(loop.front());
  Loop kept;
  keepCorners(loop, 0, half, kept);
  keepCorners(loop, half, loop.size() - 1, kept);
  return kept;
}

}  // namespace

std::vector<Loop> traceOutlines(glm::ivec2 size, const std::function<bool(int, int)>& isSolid) {
  auto edges = borders(size, isSolid);
  std::vector<Loop> loops;
  while (!edges.empty()) {
    Loop loop;
    // Follows edges from corner to corner until no unused one starts where the walk has arrived.
    // As many edges enter a corner as leave it, so this happens back at the loop's first corner.
    for (auto edge = edges.begin(); edge != edges.end();) {
      const auto next = edge->second;
      loop.emplace_back(edge->first.first, edge->first.second);
      edges.erase(edge);
      edge = edges.find(next);
    }
    if (area(loop) <= 0) continue;  // loops around holes run clockwise and are left out
    auto corners = simplified(loop);
    // Fewer than three corners enclose nothing. A lone cell ends here: its side corners are 0.71
    // from the diagonal, within the tolerance of 0.8, so two corners remain.
    if (corners.size() >= 3) loops.push_back(std::move(corners));
  }
  std::sort(loops.begin(), loops.end(), [](auto& a, auto& b) { return area(a) > area(b); });
  return loops;
}

}  // namespace engine
