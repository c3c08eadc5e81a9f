#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace engine {

// Cuts an outline into convex pieces of at most 8 corners, as the physics library needs them. An outline that crosses
// itself is replaced by its convex hull; a flat one has no pieces.
std::vector<std::vector<glm::vec2>> convexPieces(std::vector<glm::vec2> outline);

}  // namespace engine
