#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace engine {

// Cuts an outline into convex pieces of at most 8 corners, as the physics library wants them. An outline that crosses
// itself is taken for what a rubber band around it would enclose; a flat one gives none.
std::vector<std::vector<glm::vec2>> convexPieces(std::vector<glm::vec2> outline);

}  // namespace engine
