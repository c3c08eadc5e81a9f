#pragma once

#include <optional>
#include <string_view>

#include <glm/glm.hpp>

namespace engine {

// "#RRGGBB", "#RRGGBBAA" or one of a few names, as texts and content files write colours.
std::optional<glm::vec4> parseColour(std::string_view text);

}  // namespace engine
