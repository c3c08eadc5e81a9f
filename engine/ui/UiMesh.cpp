/*
 * Builds a triangle list whose 16-bit indices point into a shared vertex list, which limits a mesh
 * to 65536 addressable vertices.
 */
#include "engine/ui/UiMesh.h"

namespace engine {

void UiMesh::clear() {
  vertices.clear();
  triangles.clear();
}

std::uint16_t UiMesh::addVertex(glm::vec2 place, glm::vec2 picture, glm::vec4 colour) {
  vertices.push_back({place, picture, colour});
  return static_cast<std::uint16_t>(vertices.size() - 1);
}

void UiMesh::addTriangle(std::uint16_t a, std::uint16_t b, std::uint16_t c) { triangles.insert(triangles.end(), {a, b, c}); }

// Adds the two triangles of a quadrangle, whose four vertices follow one another from `first` on.
void UiMesh::addCorners(std::uint16_t first) {
  // The two triangles share a diagonal: with `first` at 4 they are 4, 5, 6 and 4, 6, 7.
  for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(static_cast<std::uint16_t>(first + corner));
}

void UiMesh::addRect(const Rect& place, const Rect& picture, glm::vec4 colour) {
  // Has to be read before the corners are added, as it is the index of the first of them.
  const auto first = static_cast<std::uint16_t>(vertices.size());
  for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)})
    addVertex(place.at(corner), picture.at(corner), colour);
  addCorners(first);
}

}  // namespace engine
