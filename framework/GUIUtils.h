#pragma once

#include "engine/draw/Immediate.h"

namespace nibbets {

// Texts that testers' tools put on the screen for one frame.
class GUIUtils {
 public:
  static inline const engine::TextStyle label_bold_24{.size = 24, .bold = true};
  // The outline keeps the text readable on any background.
  static void OutlinedLabel(engine::Rect position, const std::string& text, engine::TextStyle style, glm::vec4 outline);
};

}  // namespace nibbets
