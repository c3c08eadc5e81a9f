/*
 * Adds a sprite to the draw list in one of three ways. draw() computes the tint and the local
 * rectangle, then chooses: sliced pictures with a border become a grid of nine parts, pictures
 * whose material deforms them become four moved corners, and the others go in as one plain
 * picture. Each way applies the object's world matrix here, so the list receives world positions.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/data/Resources.h"
#include "engine/draw/Deform.h"

namespace engine {

// Positions are in units, `pixels` is the picture's length in pixels. Borders of 0.3 and 0.3 on a
// length of 0.3 get the share 0.5, so each takes 0.15. The places in the picture are not
// shortened: the whole border is squeezed. A border of 0.1 units in a 100 pixel picture covers a
// tenth of `uvLength`.
SlicedSide::SlicedSide(float start, float length, float lower, float upper, float uvStart, float uvLength, float pixels) {
  const float both = lower + upper;
  const float share = both > length && both > 0 ? length / both : 1;
  const float lowerUv = lower * Sprite::kPixelsPerUnit / pixels * uvLength, upperUv = upper * Sprite::kPixelsPerUnit / pixels * uvLength;
  const float places[] = {start, start + lower * share, start + length - upper * share, start + length};
  const float inPicture[] = {uvStart, uvStart + lowerUv, uvStart + uvLength - upperUv, uvStart + uvLength};
  std::copy_n(places, 4, at);
  std::copy_n(inPicture, 4, uv);
}

void SpriteRenderer::describe(Type<SpriteRenderer>& type) {
  type.base<Renderer>()
      .field("sprite", &SpriteRenderer::sprite)
      .field("sliced", &SpriteRenderer::sliced)
      .field("size", &SpriteRenderer::size)
      .field("flipX", &SpriteRenderer::flipX)
      .field("flipY", &SpriteRenderer::flipY)
      .property("colour", &SpriteRenderer::colour, &SpriteRenderer::setColour);
}

Rect SpriteRenderer::localRect() const {
  if (!sliced) return sprite->bounds();
  return {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
}

Bounds SpriteRenderer::bounds() const {
  const auto place = transform->position();
  // Without a sprite the bounds shrink to the object's position, since localRect() needs a sprite.
  return sprite ? Bounds::around(localRect(), transform->worldMatrix()) : Bounds{place, place};
}

void SpriteRenderer::draw(DrawList& list) {
  if (!sprite) return;
  const auto tint = glm::clamp(colour_ * materialColour(), 0.0f, 1.0f);
  if (tint.a <= 0) return;
  const auto rect = localRect();
  // Sliced pictures leave before the flips and the deforming, which therefore do not affect them.
  // Without a border, `size` is simply filled by stretching the picture.
  if (sliced && sprite->border != glm::vec4(0)) return drawSliced(list, rect, tint);
  auto part = sprite->uv();
  // A negative width mirrors the picture: {0, 0, 1, 1} becomes {1, 0, -1, 1}, so u runs from 1
  // down to 0.
  if (flipX) part = {part.x + part.width, part.y, -part.width, part.height};
  if (flipY) part = {part.x, part.y + part.height, part.width, -part.height};
  const auto* material = drawnMaterial();
  if (deforms(material)) return drawDeformed(list, rect, part, tint);
  const auto& world = transform->worldMatrix();
  // The matrix columns give the axes and the origin, enough to place the rectangle by its two
  // edges and its lower left corner.
  const glm::vec2 right(world[0]), up(world[1]), middle(world[3]);
  list.addPicture(sortKey(), {right * rect.width, up * rect.height, right * rect.x + up * rect.y + middle}, part, tint, sprite->texture.get(),
                  material);
}

void SpriteRenderer::drawDeformed(DrawList& list, Rect rect, Rect part, glm::vec4 tint) {
  const glm::vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  std::array<Vertex, 4> vertices;
  for (int i = 0; i < 4; ++i) {
    // Deforms in local space, before the world matrix, so the effect turns and scales with the
    // object.
    const auto local = deformed(drawnMaterial(), rect.at(corners[i]), rect.width);
    vertices[i] = {glm::vec2(transform->toWorld({local, 0})), part.at(corners[i]), corners[i], tint};
  }
  list.addQuad(sortKey(), vertices, sprite->texture.get(), drawnMaterial());
}

void SpriteRenderer::drawSliced(DrawList& list, Rect rect, glm::vec4 tint) {
  const auto border = sprite->border / Sprite::kPixelsPerUnit;
  const auto uv = sprite->uv();
  // The border is ordered left, bottom, right, top, hence x and z across, y and w upwards.
  const SlicedSide across(rect.x, rect.width, border.x, border.z, uv.x, uv.width, sprite->rect.width);
  const SlicedSide up(rect.y, rect.height, border.y, border.w, uv.y, uv.height, sprite->rect.height);
  std::array<Vertex, 16> vertices;
  std::vector<std::uint16_t> triangles;
  for (int row = 0; row < 4; ++row) {
    for (int column = 0; column < 4; ++column) {
      const glm::vec2 local(across.at[column], up.at[row]);
      // The share of the whole rectangle, from 0 to 1, unlike the uneven uv. The tiny minimum
      // avoids dividing by zero when a side is 0.
      const auto place = (local - rect.lower()) / glm::max(rect.size(), glm::vec2(1e-6f));
      vertices[row * 4 + column] = {glm::vec2(transform->toWorld({local, 0})), {across.uv[column], up.uv[row]}, place, tint};
      // The last row and column only close the cells before them: 16 corners make 9 cells.
      if (row == 3 || column == 3) continue;
      const int corner = row * 4 + column;
      // A row has four corners, so corner + 4 lies directly above. The first cell gives 0, 1, 5
      // and 0, 5, 4.
      for (int index : {corner, corner + 1, corner + 5, corner, corner + 5, corner + 4}) triangles.push_back(static_cast<std::uint16_t>(index));
    }
  }
  list.add(sortKey(), vertices, triangles, sprite->texture.get(), drawnMaterial());
}

}  // namespace engine
