#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <vector>

namespace engine {

// Finds the corners around what can be seen in a picture, one row for each island, counter-clockwise. Holes are not
// told. `isSolid` is asked for cells of a grid; corners are given in cells.
std::vector<std::vector<glm::vec2>> traceOutlines(glm::ivec2 size, const std::function<bool(int x, int y)>& isSolid);

}  // namespace engine
