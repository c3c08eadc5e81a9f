#include "engine/draw/TextRenderer.h"

#include "engine/data/Resources.h"

namespace engine {
namespace {
constexpr float kPixelsPerUnit = 100;
}

void TextRenderer::describe(Type<TextRenderer>& type) {
  type.base<Renderer>()
      .property("text", &TextRenderer::text, &TextRenderer::setText)
      .field("size", &TextRenderer::size)
      .field("bold", &TextRenderer::bold)
      .field("alignment", &TextRenderer::alignment)
      .property("colour", &TextRenderer::colour, &TextRenderer::setColour);
}

RichText TextRenderer::layout() const { return {text_, {size, bold, colour_, alignment, false}, 0, kPixelsPerUnit}; }

// The text's rectangle around the object's position, which is the middle of a centred text, the upper left corner of
// a text aligned there, and so on.
static Rect boxOf(glm::vec2 size, TextAlignment alignment) {
  const auto column = static_cast<float>(static_cast<int>(alignment) % 3), row = static_cast<float>(static_cast<int>(alignment) / 3);
  return {-size.x * column / 2, -size.y * (1 - row / 2), size.x, size.y};
}

Bounds TextRenderer::bounds() const {
  const auto place = transform->position();
  return text_.empty() ? Bounds{place, place} : Bounds::around(boxOf(layout().size(), alignment), transform->worldMatrix());
}

void TextRenderer::draw(DrawList& list) {
  const auto text = layout();
  text.draw(list, sortKey(), boxOf(text.size(), alignment), transform->worldMatrix(), materialColour());
}

}  // namespace engine
