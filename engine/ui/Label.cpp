#include "engine/ui/Label.h"

#include "engine/ui/Canvas.h"

namespace engine {
namespace {
// Added to the width, so that rounding never wraps a text in a rectangle that is exactly as wide.
constexpr float kTolerance = 0.01f;
}  // namespace

void Label::describe(Type<Label>& type) {
  type.base<Graphic>()
      .property("text", &Label::text, &Label::setText)
      .property("size", &Label::fontSize, &Label::setFontSize)
      .property("bold", &Label::isBold, &Label::setBold)
      .property("alignment", &Label::alignment, &Label::setAlignment)
      .property("wraps", &Label::wraps, &Label::setWraps);
}

template <class V>
void Label::change(V& value, V to) {
  if (value == to) return;
  value = to;
  outdated_ = true;
  Layout::outdated(*object);
}

void Label::setText(std::string_view text) {
  if (text == text_) return;
  text_.assign(text);
  outdated_ = true;
  Layout::outdated(*object);
}

void Label::setFontSize(float size) { change(style_.size, size); }
void Label::setBold(bool bold) { change(style_.bold, bold); }
void Label::setAlignment(TextAlignment alignment) { change(style_.alignment, alignment); }
void Label::setWraps(bool wraps) { change(style_.wraps, wraps); }

// The resolution of the letters. It ignores the scale of the objects around the label: otherwise a window that pops
// up would need new letters in each frame.
float Label::pixelsPerUnit() const {
  const auto canvas = this->canvas();
  return canvas ? canvas->scaleFactor() : 1;
}

const RichText& Label::layout() const {
  const float width = style_.wraps ? rect().width() : 0, scale = pixelsPerUnit();
  const glm::vec4 colour(glm::clamp(glm::vec3(this->colour()), 0.0f, 1.0f), 1);
  if (outdated_ || width != width_ || scale != scale_ || colour != style_.colour) {
    outdated_ = false;
    width_ = width;
    scale_ = scale;
    style_.colour = colour;
    layout_ = RichText(text_, style_, width + kTolerance, scale);
  }
  return layout_;
}

float Label::preferredWidth() const { return style_.wraps ? widthOf(text_) : layout().size().x; }
float Label::preferredHeight() const { return layout().size().y; }

float Label::widthOf(std::string_view text) const {
  auto style = style_;
  style.wraps = false;
  return RichText(std::string(text), style, 0, pixelsPerUnit()).size().x;
}

void Label::paint(DrawList& list, SortKey key) {
  const float opacity = shownColour().a;
  const auto area = rect().rect();
  if (text_.empty() || opacity <= 0 || area.width <= 0 || area.height <= 0) return;
  // Only the tint is passed on: the letters already carry the colour of the label or of their tag.
  layout().draw(list, key, area, transform->worldMatrix(), {glm::vec3(tint()), opacity}, canvas() ? canvas()->pixelGrid() : PixelGrid{});
}

}  // namespace engine
