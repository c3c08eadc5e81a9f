#pragma once

#include <map>
#include <memory>

#include "engine/draw/Texture.h"

namespace engine {

struct Glyph {
  std::shared_ptr<Texture> picture;  // white; null for a blank
  glm::vec2 offset{0};               // from the pen on the base line to the picture's lower left corner
  float advance = 0;
};

// The game's typeface at one size in pixels. Pictures of letters are made when they are first needed, and kept.
class Font {
 public:
  static const Font& get(int pixelSize, bool bold);
  const Glyph& glyph(char32_t letter) const;
  float ascent() const { return ascent_; }
  float lineHeight() const { return lineHeight_; }
  ~Font();

 private:
  Font(int pixelSize, bool bold);
  Glyph make(char32_t letter) const;
  void* face_ = nullptr;
  float ascent_ = 0, lineHeight_ = 0;
  mutable std::map<char32_t, Glyph> glyphs_;
};

}  // namespace engine
