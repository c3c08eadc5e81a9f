/*
 * Turns a text into four floats: an exact, case-sensitive name from the table wins, otherwise two
 * hexadecimal digits make each channel.
 */
#include "engine/types/Colour.h"

#include <charconv>
#include <map>

namespace engine {
namespace {

const std::map<std::string_view, glm::vec4> colours{
    {"white", {1, 1, 1, 1}},         {"black", {0, 0, 0, 1}},          {"red", {1, 0, 0, 1}},        {"green", {0, 0.5f, 0, 1}},
    {"blue", {0, 0, 1, 1}},          {"yellow", {1, 0.92f, 0.02f, 1}}, {"orange", {1, 0.65f, 0, 1}}, {"purple", {0.5f, 0, 0.5f, 1}},
    {"grey", {0.5f, 0.5f, 0.5f, 1}}, {"cyan", {0, 1, 1, 1}},           {"magenta", {1, 0, 1, 1}},    {"brown", {0.65f, 0.16f, 0.16f, 1}}};

}  // namespace

std::optional<glm::vec4> parseColour(std::string_view text) {
  if (const auto named = colours.find(text); named != colours.end()) return named->second;
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  // Starts at 1 so that a text without alpha digits is opaque.
  glm::vec4 colour(1);
  for (std::size_t i = 1; i < text.size(); i += 2) {
    int value = 0;
    const auto* end = text.data() + i + 2;
    // Both characters must be used up: "1G" stops at the G and is refused.
    if (std::from_chars(text.data() + i, end, value, 16).ptr != end) return std::nullopt;
    // Half of `i`, rounded down, is the channel: in "#FF8000" the 80 at 3 sets channel 1 to 128 /
    // 255, about 0.502.
    colour[static_cast<int>(i / 2)] = static_cast<float>(value) / 255;
  }
  return colour;
}

}  // namespace engine
