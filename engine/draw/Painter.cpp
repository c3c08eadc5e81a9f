#include "engine/draw/Painter.h"

#include <cstddef>
#include <cstring>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/FilmBars.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Shaders.h"

namespace engine {
namespace {

int drawCalls = 0;

// A buffer on the card that is filled anew for each draw list and reuses its memory.
class Stream {
 public:
  explicit Stream(unsigned kind) : kind_(kind) { glGenBuffers(1, &buffer_); }
  void bind() const { glBindBuffer(kind_, buffer_); }
  template <class T>
  void send(const std::vector<T>& all) {
    const auto size = all.size() * sizeof(T);
    bind();
    if (size > room_) {
      room_ = size * 2;
      glBufferData(kind_, static_cast<long>(room_), nullptr, GL_STREAM_DRAW);
    }
    // The card may still draw the last list from this buffer: "invalidate" lets it take other memory instead of
    // waiting.
    void* place = glMapBufferRange(kind_, 0, static_cast<long>(size), GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT);
    if (place) std::memcpy(place, all.data(), size);
    glUnmapBuffer(kind_);
  }

 private:
  unsigned kind_, buffer_ = 0;
  std::size_t room_ = 0;
};

struct Buffers {
  unsigned array = 0;
  Stream vertices{GL_ARRAY_BUFFER}, indices{GL_ELEMENT_ARRAY_BUFFER};
  Buffers() {
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    vertices.bind();
    indices.bind();
    const auto attribute = [](unsigned place, int size, unsigned kind, std::size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, size, kind, GL_TRUE, sizeof(CardVertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(CardVertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(CardVertex, uv));
    attribute(2, 2, GL_FLOAT, offsetof(CardVertex, place));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(CardVertex, colour));
  }
};

bool canJoin(const DrawList::Item& a, const DrawList::Item& b) {
  return a.material == b.material && a.picture.handle == b.picture.handle && a.picture.isSolid == b.picture.isSolid && a.isWhite == b.isWhite &&
         a.clip == b.clip && !Shaders::needsArea(a.material);
}

// Draws in portions of whole rectangles. The software renderer looks at about a thousand corners at once, and paints
// a rectangle quickly when both of its triangles are among them.
void drawTriangles(std::size_t first, std::size_t count) {
  constexpr std::size_t kMost = 170 * 6;
  for (const auto end = first + count; first < end; first += kMost)
    glDrawElements(GL_TRIANGLES, static_cast<int>(std::min(kMost, end - first)), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(std::uint32_t)));
}

// The range in painting order from the first to the last item whose sides are oblique, not parallel to those of the
// screen.
struct Stretch {
  std::size_t begin = 0, end = 0;
  bool isEdge(std::size_t place) const { return place > 0 && (place == begin || place == end); }
};

// The software renderer draws a part of the picture slowly as soon as a turned item is among what it gets, and then
// also the wall behind that item. So the items before and after this range are sent to it separately.
Stretch turnedStretch(const DrawList& list) {
  Stretch stretch;
  for (std::size_t place = 0; place < list.order().size(); ++place) {
    if (!list.items()[list.order()[place]].isTurned) continue;
    if (stretch.end == 0) stretch.begin = place;
    stretch.end = place + 1;
  }
  return stretch;
}

void clipTo(const std::optional<Rect>& clip) {
  if (!clip) return glDisable(GL_SCISSOR_TEST);
  glEnable(GL_SCISSOR_TEST);
  glScissor(static_cast<int>(std::floor(clip->x)), static_cast<int>(std::floor(clip->y)), std::max(static_cast<int>(std::ceil(clip->width)), 0),
            std::max(static_cast<int>(std::ceil(clip->height)), 0));
}

}  // namespace

glm::mat4 Painter::unitView() { return pixelView({1, 1}); }

glm::mat4 Painter::pixelView(glm::vec2 size) {
  return glm::scale(glm::translate(glm::mat4(1), {-1, -1, 0}), {2 / std::max(size.x, 1.0f), 2 / std::max(size.y, 1.0f), 1});
}

int Painter::lastDrawCalls() { return drawCalls; }

void Painter::paint(DrawList& list, const RenderTexture& target, const glm::mat4& view) {
  drawCalls = 0;
  if (list.items().empty()) return;
  static Buffers buffers;
  list.sort();

  // Indices in the order in which they are drawn, so that neighbours with the same picture need one call.
  static auto* const kept = new std::vector<std::uint32_t>;  // static, so that each frame reuses the memory
  auto& indices = *kept;
  indices.clear();
  const auto& items = list.items();
  for (auto place : list.order()) {
    const auto first = list.indices().begin() + items[place].firstIndex;
    indices.insert(indices.end(), first, first + items[place].indexCount);
  }

  glBindVertexArray(buffers.array);
  buffers.vertices.send(list.vertices());
  buffers.indices.send(indices);

  const unsigned frame = target.target();  // looked up first, since creating the target binds other objects
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, target.width(), target.height());
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  const auto& order = list.order();
  const FilmBars bars(list, target.size(), view);
  const auto turned = turnedStretch(list);
  // A picture that is drawn at half its size or larger needs no smaller versions. Telling the card so saves it the
  // decision at each pixel.
  const float pixelsPerSquare = std::abs(glm::determinant(glm::mat2(view))) * static_cast<float>(target.width() * target.height()) / 4;
  const auto isLarge = [&](const DrawList::Item& item) { return item.fineness <= 4 * pixelsPerSquare; };
  std::size_t firstIndex = 0;
  for (std::size_t next = 0; next < order.size(); ++drawCalls) {
    const auto& item = items[order[next]];
    std::size_t count = 0;
    const std::size_t start = next;
    const bool large = isLarge(item);
    const auto isNext = [&] { return canJoin(item, items[order[next]]) && isLarge(items[order[next]]) == large; };
    do {
      count += items[order[next]].indexCount;
      ++next;
    } while (next < order.size() && !turned.isEdge(next) && !bars.isEdge(next) && isNext());
    if (turned.isEdge(start)) glFlush();
    clipTo(bars.clip(start, item.clip));
    // Solid items need no blending with what lies behind them.
    if (item.picture.isSolid && Shaders::leavesSolid(item.material))
      glDisable(GL_BLEND);
    else
      glEnable(GL_BLEND);
    Shaders::use(item, view, large, Shaders::needsArea(item.material) ? list.areaOf(item) : Rect{});
    drawTriangles(firstIndex, count);
    firstIndex += count;
  }
  Shaders::release();
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace engine
