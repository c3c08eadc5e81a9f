#include "engine/draw/Painter.h"

#include <cstddef>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/FilmBars.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Shaders.h"

namespace engine {
namespace {

int drawCalls = 0;

struct Buffers {
  unsigned array = 0, vertices = 0, indices = 0;
  Buffers() {
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    const auto attribute = [](unsigned place, int size, std::size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, size, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, offsetof(Vertex, position));
    attribute(1, 2, offsetof(Vertex, uv));
    attribute(2, 2, offsetof(Vertex, place));
    attribute(3, 4, offsetof(Vertex, colour));
  }
};

// Whether a picture is drawn at half its size or larger. What the card would find out at each pixel is told once.
bool isLarge(const DrawList& list, const DrawList::Item& item, const glm::mat2& toPixels) {
  if (item.picture.size.x <= 0) return false;
  const auto corner = [&](int i) { return list.vertices()[list.indices()[item.firstIndex + static_cast<unsigned>(i)]]; };
  const auto first = corner(0), second = corner(1), third = corner(2);
  const auto drawn = glm::determinant(toPixels * glm::mat2(second.position - first.position, third.position - first.position));
  const auto picture = glm::determinant(glm::mat2((second.uv - first.uv) * item.picture.size, (third.uv - first.uv) * item.picture.size));
  return std::abs(drawn) >= std::abs(picture) / 4;
}

bool canJoin(const DrawList::Item& a, const DrawList::Item& b) {
  return a.material == b.material && a.picture.handle == b.picture.handle && a.picture.isSolid == b.picture.isSolid &&
         a.isWhite == b.isWhite && a.clip == b.clip && !Shaders::needsArea(a.material);
}

// The software renderer looks at so many corners at once, and paints rectangles quickly when it sees both halves of each.
void drawTriangles(std::size_t first, std::size_t count) {
  constexpr std::size_t kMost = 170 * 6;
  for (const auto end = first + count; first < end; first += kMost)
    glDrawElements(GL_TRIANGLES, static_cast<int>(std::min(kMost, end - first)), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(std::uint32_t)));
}

void clipTo(const std::optional<Rect>& clip) {
  if (!clip) return glDisable(GL_SCISSOR_TEST);
  glEnable(GL_SCISSOR_TEST);
  glScissor(static_cast<int>(std::floor(clip->x)), static_cast<int>(std::floor(clip->y)),
            std::max(static_cast<int>(std::ceil(clip->width)), 0),
            std::max(static_cast<int>(std::ceil(clip->height)), 0));
}

}  // namespace

glm::mat4 Painter::unitView() { return pixelView({1, 1}); }

glm::mat4 Painter::pixelView(glm::vec2 size) {
  return glm::scale(glm::translate(glm::mat4(1), {-1, -1, 0}),
                    {2 / std::max(size.x, 1.0f), 2 / std::max(size.y, 1.0f), 1});
}

int Painter::lastDrawCalls() { return drawCalls; }

void Painter::paint(DrawList& list, const RenderTexture& target, const glm::mat4& view) {
  drawCalls = 0;
  if (list.items().empty()) return;
  static const Buffers buffers;
  list.sort();

  // Indices in the order in which they are drawn, so that neighbours with the same picture need one call.
  static auto* const kept = new std::vector<std::uint32_t>;  // with its memory, from frame to frame
  auto& indices = *kept;
  indices.clear();
  const auto& items = list.items();
  for (auto place : list.order()) {
    const auto first = list.indices().begin() + items[place].firstIndex;
    indices.insert(indices.end(), first, first + items[place].indexCount);
  }

  glBindVertexArray(buffers.array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers.vertices);
  glBufferData(GL_ARRAY_BUFFER, static_cast<long>(list.vertices().size() * sizeof(Vertex)), list.vertices().data(),
               GL_STREAM_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers.indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(indices.size() * sizeof(std::uint32_t)), indices.data(),
               GL_STREAM_DRAW);

  const unsigned frame = target.target();  // may still have to be made, which binds other things
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, target.width(), target.height());
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  const auto& order = list.order();
  const FilmBars bars(list, target.size(), view);
  const glm::mat2 toPixels = glm::mat2(target.width() / 2.0f, 0, 0, target.height() / 2.0f) * glm::mat2(view);
  std::size_t firstIndex = 0;
  for (std::size_t next = 0; next < order.size(); ++drawCalls) {
    const auto& item = items[order[next]];
    std::size_t count = 0;
    const std::size_t start = next;
    const bool large = isLarge(list, item, toPixels);
    do count += items[order[next++]].indexCount;
    while (next < order.size() && canJoin(item, items[order[next]]) && isLarge(list, items[order[next]], toPixels) == large);
    clipTo(bars.clip(start, item.clip));
    // What covers everything below it need not ask what is there.
    item.picture.isSolid && Shaders::leavesSolid(item.material) ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    Shaders::use(item, view, large, Shaders::needsArea(item.material) ? list.areaOf(item) : Rect{});
    drawTriangles(firstIndex, count);
    firstIndex += count;
  }
  Shaders::release();
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace engine
