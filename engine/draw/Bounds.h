#pragma once

#include <glm/glm.hpp>

namespace engine {

// The box in the world that something fills. Without extent when there is nothing to see.
struct Bounds {
  glm::vec3 lower{0};
  glm::vec3 upper{0};

  glm::vec3 size() const { return upper - lower; }
  glm::vec3 center() const { return (lower + upper) * 0.5f; }
  bool isEmpty() const { return lower == upper; }
  void include(glm::vec3 point) {
    lower = glm::min(lower, point);
    upper = glm::max(upper, point);
  }
  bool contains(glm::vec3 p) const { return glm::all(glm::greaterThanEqual(p, lower)) && glm::all(glm::lessThanEqual(p, upper)); }
};

}  // namespace engine
