#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <vector>

namespace engine {

// Traces the visible parts of a picture: one row of corners for each island, counter-clockwise, without holes.
// `isSolid` is asked for cells of a grid; corners are given in cells.
std::vector<std::vector<glm::vec2>> traceOutlines(glm::ivec2 size, const std::function<bool(int x, int y)>& isSolid);

}  // namespace engine
