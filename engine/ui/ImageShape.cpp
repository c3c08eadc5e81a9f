/*
 * Turns one image into triangles: a single rectangle, nine slices or a pie. `addTo` fits the area,
 * then chooses the form; rectangles and slices both go through `addPart`, which cuts them where a
 * straight fill ends.
 */
#include "engine/ui/ImageShape.h"

#include <cmath>
#include <numbers>

#include "engine/draw/SpriteRenderer.h"

namespace engine {

// The largest rectangle within `place` that has the picture's proportions, centred.
Rect ImageShape::fitted() const {
  if (!preserveAspect || size.x <= 0 || size.y <= 0) return place;
  // The smaller ratio wins: a 2 × 1 picture in 100 × 100 is scaled by 50 to 100 × 50.
  const auto wanted = size * std::min(place.width / size.x, place.height / size.y);
  return Rect::between(place.center() - wanted / 2.0f, place.center() + wanted / 2.0f);
}

void ImageShape::addTo(UiMesh& mesh) const {
  if (place.width <= 0 || place.height <= 0) return;
  // Written as a negation so that NaN, too, draws nothing.
  if (fill != ImageFill::Whole && !(amount > 0)) return;
  const auto area = fitted();
  // A full radial fill goes on to the other forms, so it may still be sliced. A partial one
  // ignores the border.
  if (fill == ImageFill::Radial && amount < 1)
    addPie(mesh, area);
  else if (sliced && border != glm::vec4(0))
    addSlices(mesh, area);
  else
    addPart(mesh, area, area, picture);
}

void ImageShape::addSlices(UiMesh& mesh, const Rect& area) const {
  // The lower limit keeps a sprite without size from giving zero pixels.
  const auto pixels = glm::max(size, glm::vec2(1e-6f)) * Sprite::kPixelsPerUnit;
  const SlicedSide across(area.x, area.width, border.x, border.z, picture.x, picture.width, pixels.x);
  const SlicedSide up(area.y, area.height, border.y, border.w, picture.y, picture.height, pixels.y);
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      addPart(mesh, area, Rect::between({across.at[column], up.at[row]}, {across.at[column + 1], up.at[row + 1]}),
              Rect::between({across.uv[column], up.uv[row]}, {across.uv[column + 1], up.uv[row + 1]}));
}

// Adds one piece of the picture, cut off where the fill ends.
void ImageShape::addPart(UiMesh& mesh, const Rect& area, const Rect& place, const Rect& picture) const {
  if (place.width <= 0 || place.height <= 0) return;
  glm::vec2 share(1);
  // The fill ends at a place in the whole area, converted here to a share of this piece. With an
  // area of 0 to 100 and an amount of 0.5, a piece from 20 to 80 gets (50 - 20) / 60 = 0.5, one
  // from 0 to 20 is limited to 1, and one from 80 to 100 is negative and left out. Cutting the
  // picture by the same share keeps it from being squeezed.
  if (fill == ImageFill::Horizontal) share.x = (area.x + area.width * std::min(amount, 1.0f) - place.x) / place.width;
  if (fill == ImageFill::Vertical) share.y = (area.y + area.height * std::min(amount, 1.0f) - place.y) / place.height;
  share = glm::min(share, glm::vec2(1));
  if (share.x <= 0 || share.y <= 0) return;
  mesh.addRect(Rect::between(place.lower(), place.at(share)), Rect::between(picture.lower(), picture.at(share)), colour);
}

void ImageShape::addPie(UiMesh& mesh, const Rect& area) const {
  const auto add = [&](glm::vec2 share) { return mesh.addVertex(area.at(share), picture.at(share), colour); };
  // The point where a ray from the middle leaves the unit square. The angle counts clockwise from the top.
  const auto edge = [](float angle) {
    const glm::vec2 direction(std::sin(angle), std::cos(angle));
    // Dividing by the larger component puts the point on the square's rim: an eighth of a turn
    // gives the corner (1, 1).
    return glm::vec2(0.5f) + direction * (0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
  };
  constexpr float turn = 2 * std::numbers::pi_v<float>;
  const auto middle = add({0.5f, 0.5f});
  auto last = add({0.5f, 1});
  const auto goOnTo = [&](glm::vec2 share) {
    const auto next = add(share);
    mesh.addTriangle(middle, last, next);
    last = next;
  };
  // The passed corners need their own vertices, or a straight line would cut them off. Half a fill
  // goes from the top over (1, 1) and (1, 0) to (0.5, 0), in three triangles.
  for (float corner : {0.125f, 0.375f, 0.625f, 0.875f})
    if (corner < amount) goOnTo(edge(corner * turn));
  goOnTo(edge(amount * turn));
}

}  // namespace engine
