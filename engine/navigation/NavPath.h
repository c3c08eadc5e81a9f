#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace engine {

// Complete: it ends where it was meant to. Partial: it ends as near to that as one can come.
enum class NavPathStatus { Complete, Partial, Invalid };

// A way over the floor, along straight lines from corner to corner.
struct NavPath {
  NavPathStatus status = NavPathStatus::Invalid;
  std::vector<glm::vec3> corners;  // its start first
};

}  // namespace engine
