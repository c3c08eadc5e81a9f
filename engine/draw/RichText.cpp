/*
 * Turns a tagged string into lines of placed letters and draws them as quads. The constructor does
 * the whole layout once with a `Setter`, which reads UTF-8, keeps a stack of looks for the open
 * tags and moves a pen along the current line. Fonts are fetched in screen pixels and their
 * measures divided by the scale, so what is stored is in units of the box. `draw` then only aligns
 * the lines, maps them to the world and shifts letters to whole pixels where that fits.
 */
#include "engine/draw/RichText.h"

#include <charconv>

#include "engine/draw/Font.h"
#include "engine/types/Colour.h"

namespace engine {
namespace {

int bytesAfter(unsigned char first) {
  if (first >= 0xF0) return 3;
  if (first >= 0xE0) return 2;
  return first >= 0xC0 ? 1 : 0;
}

char32_t nextLetter(std::string_view text, std::size_t& at) {
  const auto first = static_cast<unsigned char>(text[at++]);
  const int more = bytesAfter(first);
  // The first byte gives up its length bits and each later byte adds six: C3 A9 becomes 3, then 3
  // * 64 + 41 = 233, which is é. A text cut off inside a letter ends the loop early.
  char32_t letter = more == 0 ? first : first & (0x3F >> more);
  for (int i = 0; i < more && at < text.size(); ++i) letter = letter << 6 | (static_cast<unsigned char>(text[at++]) & 0x3F);
  return letter;
}

}  // namespace

// Places letter after letter, and breaks a line at its last blank when it grows too long.
class RichText::Setter {
 public:
  Setter(const TextStyle& style, float width, float scale)
      : style_(style), width_(style.wraps && width > 0 ? width : 0), scale_(scale > 0 ? scale : 1) {
    // The bottom look stands for the style itself and is never closed, so `looks_.back()` is valid
    // at any time; the first line does the same for `lines.back()`.
    looks_.push_back({"", style.colour, style.bold, 0});
    lines.emplace_back();
  }

  void set(std::string_view text) {
    for (std::size_t at = 0; at < text.size();) {
      if (text[at] == '<' && readTag(text, at)) continue;
      const auto letter = nextLetter(text, at);
      if (letter == '\n')
        breakLine();
      else if (letter != '\r')
        put(letter);
    }
    closeLine();
  }

  const Font& font(bool bold) const { return Font::get(static_cast<int>(std::lround(style_.size * scale_)), bold); }

  std::vector<Line> lines;

 private:
  struct Look {
    std::string tag;
    glm::vec4 colour;
    bool bold;
    float letterWidth;  // width of every letter; 0: each letter has its own
  };

  bool readTag(std::string_view text, std::size_t& at) {
    const auto end = text.find('>', at);
    if (end == std::string_view::npos) return false;
    const auto tag = text.substr(at + 1, end - at - 1);
    if (!apply(tag)) return false;
    at = end + 1;
    return true;
  }

  bool apply(std::string_view tag) {
    auto look = looks_.back();
    if (tag.starts_with('/')) return close(tag.substr(1));
    if (tag == "b") {
      look.bold = true;
      look.tag = "b";
    } else if (tag.starts_with("color=")) {
      const auto colour = parseColour(tag.substr(6));
      if (!colour) return false;
      look.colour = *colour;
      look.tag = "color";
    } else if (tag.starts_with("mspace=") && tag.ends_with("em")) {
      // For "mspace=0.6em" this takes 12 - 9 = 3 characters, "0.6"; at size 24 each letter then
      // gets 14.4 units.
      const auto number = tag.substr(7, tag.size() - 9);
      float ems = 0;
      if (std::from_chars(number.data(), number.data() + number.size(), ems).ptr != number.data() + number.size()) return false;
      look.letterWidth = ems * style_.size;
      look.tag = "mspace";
    } else {
      return false;
    }
    looks_.push_back(look);
    return true;
  }

  bool close(std::string_view tag) {
    for (auto i = looks_.size(); i-- > 1;) {
      if (looks_[i].tag != tag) continue;
      looks_.erase(looks_.begin() + static_cast<std::ptrdiff_t>(i));
      return true;
    }
    // A known closing tag without its opening one is swallowed; others are shown as typed.
    return tag == "b" || tag == "color" || tag == "mspace";
  }

  void put(char32_t letter) {
    const auto& look = looks_.back();
    const auto& glyph = font(look.bold).glyph(letter);
    const float natural = glyph.advance / scale_;
    const float advance = look.letterWidth > 0 ? look.letterWidth : natural;
    // A blank never starts a new line, so it may hang over the edge.
    if (width_ > 0 && pen_ + advance > width_ && letter != ' ') wrap();
    // Fetched only after `wrap`, which may add a line and so move the lines in memory.
    auto& line = lines.back();
    const float inset = (advance - natural) / 2;
    if (glyph.picture)
      line.letters.push_back(
          {glyph.picture, {pen_ + inset + glyph.offset.x / scale_, glyph.offset.y / scale_}, glyph.picture->size() / scale_, look.colour});
    pen_ += advance;
    if (letter != ' ') return;
    afterBlank_ = pen_;
    lettersBeforeBlank_ = line.letters.size();
    widthBeforeBlank_ = pen_ - advance;
  }

  // Moves the unfinished word to a new line. With width 100 and a blank from 60 to 65, a word that
  // has reached 95 and gets a letter of 10 wraps: the old line keeps width 60, the word moves left
  // by 65 and the pen goes on at 30.
  void wrap() {
    if (afterBlank_ <= 0) {  // without a blank the line is a single long word
      if (pen_ > 0) breakLine();
      return;
    }
    auto& line = lines.back();
    Line next;
    next.letters.assign(line.letters.begin() + static_cast<std::ptrdiff_t>(lettersBeforeBlank_), line.letters.end());
    line.letters.resize(lettersBeforeBlank_);
    line.width = widthBeforeBlank_;
    for (auto& letter : next.letters) letter.corner.x -= afterBlank_;
    pen_ -= afterBlank_;
    afterBlank_ = 0;
    lines.push_back(std::move(next));
  }

  void breakLine() {
    closeLine();
    lines.emplace_back();
    pen_ = afterBlank_ = 0;
  }
  void closeLine() { lines.back().width = pen_; }

  const TextStyle& style_;
  float width_, scale_;
  std::vector<Look> looks_;
  float pen_ = 0, afterBlank_ = 0, widthBeforeBlank_ = 0;
  std::size_t lettersBeforeBlank_ = 0;
};

RichText::RichText(const std::string& text, const TextStyle& style, float width, float scale) : alignment_(style.alignment) {
  Setter setter(style, width, scale);
  setter.set(text);
  lines_ = std::move(setter.lines);
  const auto& font = setter.font(style.bold);
  lineHeight_ = font.lineHeight() / (scale > 0 ? scale : 1);
  ascent_ = font.ascent() / (scale > 0 ? scale : 1);
  for (auto& line : lines_) size_.x = std::max(size_.x, line.width);
  size_.y = text.empty() ? 0 : lineHeight_ * static_cast<float>(lines_.size());
}

// How far a letter has to move so that its corner lies on a whole pixel; 0 unless the letter is drawn in its own
// size.
glm::vec2 PixelGrid::shiftFor(glm::vec2 corner, float width, int pixels) const {
  constexpr float tolerance = 0.1f;  // pixels by which a letter's width on the screen may differ from its picture
  if (size <= 0 || std::abs(width / size - static_cast<float>(pixels)) > tolerance) return glm::vec2(0);
  const auto inPixels = (corner - origin) / size;
  // With pixels of 0.5 units and a corner at 3.2 from the origin, 6.4 pixels round to 6, which
  // gives a shift of -0.2.
  return (glm::round(inPixels) - inPixels) * size;
}

void RichText::draw(DrawList& list, SortKey key, Rect box, const glm::mat4& place, glm::vec4 tint, PixelGrid grid) const {
  // Relies on the order of `TextAlignment`, three to a row: `MiddleRight` is 5, so column 2 and
  // row 1, which puts all the spare width on the left and half the spare height above.
  const int column = static_cast<int>(alignment_) % 3, row = static_cast<int>(alignment_) / 3;
  const float spare = box.height - size_.y;
  float base = box.y + box.height - spare * static_cast<float>(row) / 2 - ascent_;
  for (auto& line : lines_) {
    const float left = box.x + (box.width - line.width) * static_cast<float>(column) / 2;
    for (auto& letter : line.letters) {
      const Rect rect{left + letter.corner.x, base + letter.corner.y, letter.size.x, letter.size.y};
      const glm::vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
      std::array<Vertex, 4> vertices;
      for (int i = 0; i < 4; ++i)
        vertices[i] = {glm::vec2(place * glm::vec4(rect.at(corners[i]), 0, 1)), corners[i], corners[i], letter.colour * tint};
      // Takes corner 0 as lower left and corner 1 as lower right; one shift for all four corners
      // keeps the letter's shape.
      const auto shift = grid.shiftFor(vertices[0].position, vertices[1].position.x - vertices[0].position.x, letter.picture->width());
      for (auto& vertex : vertices) vertex.position += shift;
      list.addQuad(key, vertices, letter.picture.get());
    }
    base -= lineHeight_;
  }
}

}  // namespace engine
