#pragma once

#include <glm/glm.hpp>

namespace engine {

// What a camera shows: its place and how far it sees to the sides.
struct CameraView {
  glm::vec3 position{0};
  float size = 5;  // half the height of the view, in world units
  float aspect = 1;

  glm::vec2 extents() const { return {size * aspect, size}; }
};

}  // namespace engine
