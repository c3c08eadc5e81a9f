/*
 * Keeps a picture of a patterned surface and shows that instead of the pattern. `show` repaints
 * when `isUpToDate` finds a difference in shape, material or resolution, then adds the picture to
 * the list as a rectangle. `paint` draws the triangles in white through a draw list of its own, so
 * the tint can change without a repaint.
 */
#include "engine/draw/PaintedSurface.h"

#include <algorithm>
#include <array>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Shaders.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

constexpr float kMostPixels = 4096;  // the longest side of a picture that every card supports

// The smallest rectangle around the corners, of which there must be at least one.
Rect areaOf(std::span<const Vertex> corners) {
  glm::vec2 lower = corners[0].position, upper = lower;
  for (auto& corner : corners) {
    lower = glm::min(lower, corner.position);
    upper = glm::max(upper, corner.position);
  }
  return Rect::between(lower, upper);
}

// True when four corners all lie on corners of their bounding rectangle. A turned or slanted shape
// leaves parts of the picture uncovered, so it must not count as solid.
bool fills(std::span<const Vertex> corners, Rect area) {
  return corners.size() == 4 && std::ranges::all_of(corners, [&](const Vertex& corner) {
           const auto at = corner.position;
           return (at.x == area.x || at.x == area.x + area.width) && (at.y == area.y || at.y == area.y + area.height);
         });
}

// Screen pixels for one world unit: with a height of 1080 and a camera size of 5, 1080 / 10 = 108.
// Without a usable camera it is 100.
float neededPixelsPerUnit() {
  const auto camera = Camera::main();
  return camera && camera->size > 0 ? Screen::size().y / (2 * camera->size) : 100;
}

}  // namespace

// Passes on whether the picture is solid, which lets `Painter` draw it without blending.
class PaintedSurface::Picture : public RenderTexture {
 public:
  Picture(glm::ivec2 size, bool isSolid) : RenderTexture(size.x, size.y, "(runtime) surface"), isSolid_(isSolid) {}
  GpuPicture onGpu(bool alone) const override {
    auto picture = RenderTexture::onGpu(alone);
    picture.isSolid = isSolid_;
    return picture;
  }

 private:
  bool isSolid_;
};

bool PaintedSurface::suits(const Material& material) { return Shaders::isSurfaceAtRest(material); }

void PaintedSurface::show(DrawList& list, SortKey key, std::span<const Vertex> corners, std::span<const std::uint16_t> triangles,
                          const Material& material) {
  if (corners.empty() || triangles.empty()) return;
  const float needed = neededPixelsPerUnit();
  // The copies must be stored before `paint`, which reads `material_` and `pixelsPerUnit_`, and
  // they are what the next call compares with.
  if (!isUpToDate(corners, material, needed)) {
    corners_.assign(corners.begin(), corners.end());
    material_ = material;
    pixelsPerUnit_ = needed;
    paint(corners, triangles);
  }
  list.addPicture(key, *picture_, areaOf(corners), corners[0].colour);
}

// Also true when the view comes a little closer or goes up to twice as far away: the surface then needs no new
// picture.
bool PaintedSurface::isUpToDate(std::span<const Vertex> corners, const Material& material, float pixelsPerUnit) const {
  // A picture painted for 100 pixels a unit serves from 50 to 120. The gap between the limits
  // keeps small zooms from causing a repaint in each frame.
  if (!picture_ || pixelsPerUnit > pixelsPerUnit_ * 1.2f || pixelsPerUnit < pixelsPerUnit_ / 2) return false;
  // Compares corners relative to the first one, since a surface that only moved looks the same.
  const auto isSame = [&](const Vertex& a, const Vertex& b) {
    const auto way = (a.position - corners[0].position) - (b.position - corners_[0].position);
    return a.uv == b.uv && std::abs(way.x) + std::abs(way.y) < 1e-3f;
  };
  // `equal` compares the counts first, so corners are not paired up when their number has changed.
  return std::ranges::equal(corners, corners_, isSame) && material.shader == material_.shader && material.values() == material_.values() &&
         material.textures() == material_.textures() && material.textureScale() == material_.textureScale();
}

void PaintedSurface::paint(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles) {
  const auto area = areaOf(corners);
  const auto texture = material_.texture();
  // An area of 10 × 3 units at 108 pixels a unit gets 1080 × 324 pixels. Each side is limited
  // separately, so a very long surface becomes coarser along that side alone.
  const auto size = glm::clamp(area.size() * pixelsPerUnit_, glm::vec2(1), glm::vec2(kMostPixels));
  const bool isSolid = fills(corners, area) && Shaders::leavesSolid(&material_) && texture && texture->onGpu(true).isSolid;
  picture_ = std::make_shared<Picture>(glm::ivec2(glm::ceil(size)), isSolid);
  std::vector<Vertex> plain(corners.begin(), corners.end());
  // White keeps the tint out of the picture; `show` applies it, and it would otherwise count
  // twice.
  for (auto& corner : plain) corner.colour = glm::vec4(1);
  DrawList list;
  list.add({}, plain, triangles, texture.get(), &material_);
  // Read from right to left: moves the area to the origin, shrinks it to one unit and maps that to
  // -1…1. With x = 2 and width 4, a corner at 5 becomes 3, then 0.75, then 0.5.
  const auto toPicture =
      Painter::unitView() * glm::scale(glm::mat4(1), {1 / area.width, 1 / area.height, 1}) * glm::translate(glm::mat4(1), {-area.x, -area.y, 0});
  Painter::paint(list, *picture_, toPicture);
}

}  // namespace engine
