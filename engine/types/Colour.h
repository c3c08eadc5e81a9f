#pragma once

#include <optional>
#include <string_view>

#include <glm/glm.hpp>

namespace engine {

// Reads a colour as texts and content files write it: "#RRGGBB", "#RRGGBBAA" or one of a few names.
std::optional<glm::vec4> parseColour(std::string_view text);

}  // namespace engine
