/*
 * Draws a text four times in the outline colour, each shifted by one unit, and then once unshifted
 * on top.
 */
#include "framework/GUIUtils.h"

namespace nibbets {

void GUIUtils::OutlinedLabel(engine::Rect position, const std::string& text, engine::TextStyle style, glm::vec4 outline) {
  // The style is a copy, so swapping its colour leaves the caller's style unchanged.
  const auto colour = std::exchange(style.colour, outline);
  for (const auto& [x, y] : {std::pair(-1, 0), std::pair(1, 0), std::pair(0, 1), std::pair(0, -1)}) {
    auto moved = position;
    moved.x += static_cast<float>(x);
    moved.y += static_cast<float>(y);
    engine::Immediate::label(moved, text, style);
  }
  style.colour = colour;
  engine::Immediate::label(position, text, style);
}

}  // namespace nibbets
