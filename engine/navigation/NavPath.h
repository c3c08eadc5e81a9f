#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace engine {

// A complete path ends where it was meant to; a partial one ends as near to that as one can come.
enum class NavPathStatus { Complete, Partial, Invalid };

// A way over the floor, along straight lines from corner to corner.
struct NavPath {
  NavPathStatus status = NavPathStatus::Invalid;
  std::vector<glm::vec3> corners;  // from the start to the end
};

}  // namespace engine
