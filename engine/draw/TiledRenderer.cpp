/*
 * Draws a sprite as a grid of rectangles, with its borders laid once and its middle repeated.
 * draw() cuts each axis on its own with pieces(), then pairs each row with each column, so
 * corners, edges and middle need no separate code. The whole grid goes to the DrawList in one
 * call.
 */
#include "engine/draw/TiledRenderer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

struct Piece {
  float at, end;  // where the piece begins and ends, in world units
  float uv, uvEnd;
};

std::vector<Piece> pieces(const SlicedSide& side, float pieceLength) {
  constexpr float kMost = 100;  // limits the work when a scene asks for tiny pieces
  const float length = side.at[2] - side.at[1];
  // Rounds to the nearest whole number of pieces, which then stretch or shrink to fill the length:
  // 10 units with pieces of 3 give 3 pieces of 3.33.
  const float count = pieceLength > 0 ? std::clamp(std::round(length / pieceLength), 1.0f, kMost) : 1;
  std::vector<Piece> all{{side.at[0], side.at[1], side.uv[0], side.uv[1]}};
  for (float i = 0; i < count; ++i) all.push_back({side.at[1] + length * i / count, side.at[1] + length * (i + 1) / count, side.uv[1], side.uv[2]});
  all.push_back({side.at[2], side.at[3], side.uv[2], side.uv[3]});
  // A border of no width gives an empty piece, which would only add invisible triangles.
  std::erase_if(all, [](auto& piece) { return piece.end <= piece.at; });
  return all;
}

}  // namespace

void TiledRenderer::draw(DrawList& list) {
  const auto tint = glm::clamp(colour() * materialColour(), 0.0f, 1.0f);
  if (!sprite || tint.a <= 0) return;
  const auto lower = -sprite->pivot * size;
  const auto border = sprite->border / Sprite::kPixelsPerUnit;
  const auto pixels = sprite->nativeSize(), middle = pixels / Sprite::kPixelsPerUnit - glm::vec2(border.x + border.z, border.y + border.w);
  const auto uv = sprite->uv();
  const auto columns = pieces({lower.x, size.x, border.x, border.z, uv.x, uv.width, pixels.x}, middle.x);
  const auto rows = pieces({lower.y, size.y, border.y, border.w, uv.y, uv.height, pixels.y}, middle.y);
  std::vector<Vertex> corners;
  // 16 bits are enough: at most 102 pieces on each axis make at most 102 * 102 * 4 = 41616
  // corners.
  std::vector<std::uint16_t> triangles;
  const auto add = [&](glm::vec2 local, glm::vec2 inPicture) {
    corners.push_back({glm::vec2(transform->toWorld({local, 0})), inPicture, (local - lower) / size, tint});
  };
  for (auto& row : rows) {
    for (auto& column : columns) {
      // Runs before the four add() calls, while corners.size() is still the index of this
      // rectangle's first corner.
      for (const int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(static_cast<std::uint16_t>(corners.size() + static_cast<std::size_t>(corner)));
      add({column.at, row.at}, {column.uv, row.uv});
      add({column.end, row.at}, {column.uvEnd, row.uv});
      add({column.end, row.end}, {column.uvEnd, row.uvEnd});
      add({column.at, row.end}, {column.uv, row.uvEnd});
    }
  }
  list.add(sortKey(), corners, triangles, sprite->texture.get(), drawnMaterial());
}

}  // namespace engine
