#pragma once

#include <cstdint>
#include <vector>

#include "engine/types/Rect.h"

namespace engine {

// The triangles of a graphic, in its rectangle's own space. `picture` is the position in the texture, 0…1 from the
// lower left.
class UiMesh {
 public:
  struct Vertex {
    glm::vec2 place{0};
    glm::vec2 picture{0};
    glm::vec4 colour{1};
  };

  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> triangles;  // three vertices each

  void clear();
  std::uint16_t addVertex(glm::vec2 place, glm::vec2 picture = glm::vec2(0), glm::vec4 colour = glm::vec4(1));
  void addTriangle(std::uint16_t a, std::uint16_t b, std::uint16_t c);
  void addRect(const Rect& place, const Rect& picture = {0, 0, 1, 1}, glm::vec4 colour = glm::vec4(1));

 private:
  void addCorners(std::uint16_t first);
};

}  // namespace engine
