/*
 * Splits an outline into convex pieces by cutting it into triangles and joining neighbours again
 * while they stay convex. The outline is first freed of double points, replaced by its hull if it
 * crosses itself, and turned counterclockwise. The later steps rely on that order, since they read
 * a positive turn as a corner that points outwards.
 */
#include "engine/physics/PolygonPieces.h"

#include <algorithm>

namespace engine {
namespace {

using Points = std::vector<glm::vec2>;
constexpr std::size_t kMostCorners = 8;
constexpr float kSmallest = 1e-4f;  // smaller areas and distances count as 0

float cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }
// Positive when the way from a over b to c bends left, 0 when it is straight: (0,0), (1,0), (1,1)
// gives 1.
float turn(glm::vec2 a, glm::vec2 b, glm::vec2 c) { return cross(b - a, c - a); }

// The sign tells the direction: positive for counterclockwise outlines, negative for clockwise
// ones. The unit square gives 1 or -1.
float area(const Points& points) {
  float twice = 0;
  for (std::size_t i = 0; i < points.size(); ++i) twice += cross(points[i], points[(i + 1) % points.size()]);
  return twice / 2;
}

// Expects counterclockwise points. Flat corners, with a turn of 0, are allowed.
bool isConvex(const Points& points) {
  const auto count = points.size();
  for (std::size_t i = 0; i < count; ++i)
    if (turn(points[i], points[(i + 1) % count], points[(i + 2) % count]) < 0) return false;
  return true;
}

// The ends of each segment must lie strictly on different sides of the other. Segments that share
// an end give a product of 0 and do not count, which is why `crossesItself` needs no special case
// for the last and first edge.
bool cross(glm::vec2 a, glm::vec2 b, glm::vec2 c, glm::vec2 d) { return turn(a, b, c) * turn(a, b, d) < 0 && turn(c, d, a) * turn(c, d, b) < 0; }

bool crossesItself(const Points& points) {
  const auto count = points.size();
  for (std::size_t i = 0; i < count; ++i)
    for (std::size_t k = i + 2; k < count; ++k)
      if (cross(points[i], points[(i + 1) % count], points[k], points[(k + 1) % count])) return true;
  return false;
}

// Walks the sorted points once from left to right for the lower side and once back for the upper
// side, dropping corners that do not bend left. The last point of each walk is removed because the
// other walk begins with it.
Points hull(Points points) {
  std::sort(points.begin(), points.end(), [](auto a, auto b) { return std::pair(a.x, a.y) < std::pair(b.x, b.y); });
  Points result;
  for (int side = 0; side < 2; ++side) {
    const auto start = result.size();
    for (auto& point : points) {
      while (result.size() >= start + 2 && turn(result[result.size() - 2], result.back(), point) <= 0) result.pop_back();
      result.push_back(point);
    }
    result.pop_back();
    std::reverse(points.begin(), points.end());
  }
  return result;
}

// The first and last points are neighbours too, which `unique` does not see.
void dropDoubles(Points& points) {
  const auto near = [](glm::vec2 a, glm::vec2 b) { return glm::distance(a, b) < kSmallest; };
  points.erase(std::unique(points.begin(), points.end(), near), points.end());
  while (points.size() > 1 && near(points.front(), points.back())) points.pop_back();
}

// An ear is a corner that can be cut off as a triangle: it points outwards and contains no other corner.
bool isEar(const Points& points, std::size_t i) {
  const auto count = points.size();
  const auto a = points[(i + count - 1) % count], b = points[i], c = points[(i + 1) % count];
  if (turn(a, b, c) <= 0) return false;
  // Points on the edge of the triangle also block the ear. Corners at the same position as a, b or
  // c do not.
  return std::none_of(points.begin(), points.end(),
                      [&](glm::vec2 p) { return p != a && p != b && p != c && turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0; });
}

// Each cut removes one corner, so n corners end as n - 2 triangles. Needs at least three.
std::vector<Points> triangles(Points points) {
  std::vector<Points> result;
  while (points.size() > 3) {
    std::size_t ear = 0;
    while (ear < points.size() && !isEar(points, ear)) ++ear;
    ear %= points.size();  // without an ear only flat corners are left, of which any will do
    const auto count = points.size();
    result.push_back({points[(ear + count - 1) % count], points[ear], points[(ear + 1) % count]});
    points.erase(points.begin() + static_cast<std::ptrdiff_t>(ear));
  }
  result.push_back(points);
  return result;
}

// Joins two neighbouring pieces if the result is convex: fewer pieces make physics quicker.
bool join(Points& a, const Points& b) {
  for (std::size_t i = 0; i < a.size(); ++i)
    for (std::size_t k = 0; k < b.size(); ++k) {
      // Both pieces run counterclockwise, so a shared edge appears in opposite directions.
      if (a[i] != b[(k + 1) % b.size()] || a[(i + 1) % a.size()] != b[k]) continue;
      // Inserts the corners of b that are not on the shared edge between its two ends: A, B, C and
      // A, C, D share the edge from C to A and become A, B, C, D.
      Points both(a.begin(), a.begin() + static_cast<std::ptrdiff_t>(i) + 1);
      for (std::size_t step = 2; step < b.size(); ++step) both.push_back(b[(k + step) % b.size()]);
      both.insert(both.end(), a.begin() + static_cast<std::ptrdiff_t>(i) + 1, a.end());
      if (both.size() > kMostCorners || !isConvex(both)) return false;
      a = both;
      return true;
    }
  return false;
}

void joinNeighbours(std::vector<Points>& pieces) {
  for (std::size_t i = 0; i < pieces.size(); ++i)
    for (std::size_t k = i + 1; k < pieces.size();)
      if (join(pieces[i], pieces[k])) {
        pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(k));
        // The grown piece may now fit pieces that it could not be joined with before, so the
        // search starts over.
        k = i + 1;
      } else {
        ++k;
      }
}

}  // namespace

std::vector<Points> convexPieces(Points outline) {
  // Doubles go first, because they would count as corners and give edges without a direction.
  dropDoubles(outline);
  if (outline.size() < 3) return {};
  if (crossesItself(outline)) outline = hull(outline);
  if (area(outline) < 0) std::reverse(outline.begin(), outline.end());
  std::vector<Points> pieces{outline};
  // A convex outline with too many corners is cut as well, since joining keeps to the limit.
  if (!isConvex(outline) || outline.size() > kMostCorners) {
    pieces = triangles(outline);
    joinNeighbours(pieces);
  }
  // Removes slivers and the flat triangles that come from cutting straight corners.
  std::erase_if(pieces, [](auto& piece) { return area(piece) < kSmallest; });
  return pieces;
}

}  // namespace engine
