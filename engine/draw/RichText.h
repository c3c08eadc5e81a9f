#pragma once

#include <string>
#include <vector>

#include "engine/draw/DrawList.h"

namespace engine {

enum class TextAlignment { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight };

struct TextStyle {
  float size = 24;  // of the letters, in the units of the box
  bool bold = false;
  glm::vec4 colour{1};
  TextAlignment alignment = TextAlignment::UpperLeft;
  bool wraps = false;
};

// Where the pixels of the picture lie in the world. Letters that are drawn in their own size are moved to whole
// pixels, or they would be blurred.
struct PixelGrid {
  glm::vec2 origin{0};
  float size = 0;  // 0: unknown

  glm::vec2 shiftFor(glm::vec2 corner, float width, int pixels) const;
};

// A text in lines, with the few tags that the game's texts use: <b>, <color=green> or <color=#RRGGBBAA>, and
// <mspace=0.6em>, which gives each letter the same width. Unknown tags are shown as they were typed.
class RichText {
 public:
  RichText() = default;
  // `width` only matters when the style wraps. `scale` is the number of pixels per unit on the screen.
  RichText(const std::string& text, const TextStyle& style, float width = 0, float scale = 1);

  glm::vec2 size() const { return size_; }  // the room that the text takes up
  // Draws the text into a box; `place` maps the box to the world.
  void draw(DrawList& list, SortKey key, Rect box, const glm::mat4& place, glm::vec4 tint = glm::vec4(1), PixelGrid grid = {}) const;

 private:
  struct Letter {
    std::shared_ptr<Texture> picture;
    glm::vec2 corner;  // from the left end of the line's base
    glm::vec2 size;
    glm::vec4 colour;
  };
  struct Line {
    std::vector<Letter> letters;
    float width = 0;
  };
  class Setter;

  std::vector<Line> lines_;
  glm::vec2 size_{0};
  float lineHeight_ = 0;
  float ascent_ = 0;
  TextAlignment alignment_ = TextAlignment::UpperLeft;
};

}  // namespace engine
