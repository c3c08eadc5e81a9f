/*
 * Gathers labels and flat shapes in one shared draw list, in pixels of the screen from its lower
 * left corner. Without an open window, nothing is added.
 */
#include "engine/draw/Immediate.h"

#include "engine/core/Static.h"
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {
Static<DrawList> drawn;
}

DrawList& Immediate::list() { return *drawn; }

void Immediate::label(Rect rect, const std::string& text, const TextStyle& style) {
  if (!Window::isOpen()) return;
  // Counts from the bottom instead: on a screen 600 high, y = 10 with a height of 20 becomes 570.
  rect.y = static_cast<float>(Screen::height()) - rect.y - rect.height;
  RichText(text, style, rect.width).draw(*drawn, {}, rect, glm::mat4(1));
}

void Immediate::quad(const glm::vec2 (&corners)[4], glm::vec4 colour, const Material* material) {
  if (!Window::isOpen()) return;
  std::array<Vertex, 4> vertices;
  for (int i = 0; i < 4; ++i) vertices[i] = {corners[i], {0, 0}, {0, 0}, colour};
  drawn->addQuad({}, vertices, nullptr, material);
}

void Immediate::rect(Rect r, glm::vec4 colour) { quad({r.lower(), {r.x + r.width, r.y}, r.upper(), {r.x, r.y + r.height}}, colour); }

}  // namespace engine
