#pragma once

#include <glm/glm.hpp>

#include "engine/types/Rect.h"

namespace engine {

// The box in the world that an object fills. `isEmpty` when there is nothing to see.
struct Bounds {
  glm::vec3 lower{0};
  glm::vec3 upper{0};

  // The box around a rectangle that lies in the plane of an object.
  static Bounds around(const Rect& rect, const glm::mat4& place) {
    const glm::vec3 corner(place * glm::vec4(rect.lower(), 0, 1)), across(place[0] * rect.width), up(place[1] * rect.height);
    return {corner + glm::min(across, 0.0f) + glm::min(up, 0.0f), corner + glm::max(across, 0.0f) + glm::max(up, 0.0f)};
  }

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
