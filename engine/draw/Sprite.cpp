/*
 * Turns a picture file and the optional ".sprite" file beside it into a sprite, and converts its
 * pixels into world units and shares of the texture. load() starts with the defaults of make(),
 * then read() applies the file's values. outline() works on first demand and keeps its result, so
 * later changes to the rectangle, pivot or pixels do not reach it.
 */
#include "engine/draw/Sprite.h"

#include <algorithm>

#include "engine/data/Content.h"
#include "engine/data/Resources.h"
#include "engine/draw/OutlineTracer.h"

namespace engine {
namespace {

std::string besides(const std::string& picture) { return picture.substr(0, picture.rfind('.')) + ".sprite"; }

}  // namespace

Sprite::Sprite(std::shared_ptr<Texture> texture, Rect rect, glm::vec2 pivot) : texture(std::move(texture)), rect(rect), pivot(pivot) {}

std::shared_ptr<Sprite> Sprite::make(std::shared_ptr<Texture> texture) {
  const auto size = texture->size();
  auto sprite = std::make_shared<Sprite>(texture, Rect{0, 0, size.x, size.y});
  sprite->name = texture->name;
  return sprite;
}

std::shared_ptr<Sprite> Sprite::load(const std::string& file) {
  // Resources takes names relative to the content folder, so the folder and the slash after it are
  // cut off.
  const auto texture = Resources::load<Texture>(file.substr(Content::folder().empty() ? 0 : Content::folder().size() + 1));
  if (!texture) return nullptr;
  auto sprite = make(texture);
  const auto more = Content::find(besides(file).substr(Content::folder().empty() ? 0 : Content::folder().size() + 1), {});
  if (!more.empty()) {
    const auto json = Content::readJson(more);
    sprite->read(json, more);
    constexpr int finest = 8;
    if (const int detail = static_cast<int>(json["detail"].number(1)); detail > 1) texture->addDetail(file, std::min(detail, finest));
  }
  // Comes after addDetail(), since prepare() paints the finer picture if there is one.
  texture->prepare();
  return sprite;
}

void Sprite::read(const Json& json, const std::string& where) {
  ValueReader reader(where);
  Value<Rect>::read(rect, json["rect"], reader);
  Value<glm::vec2>::read(pivot, json["pivot"], reader);
  Value<glm::vec4>::read(border, json["border"], reader);
  std::vector<glm::vec2> corners;
  if (Value<std::vector<glm::vec2>>::read(corners, json["outline"], reader)) outline_ = {corners};
}

Rect Sprite::bounds() const {
  // 200 by 100 pixels with the pivot (0.5, 0) give {-1, 0, 2, 1}.
  const auto size = rect.size() / kPixelsPerUnit;
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

Rect Sprite::uv() const {
  const auto size = texture->size();
  return {rect.x / size.x, rect.y / size.y, rect.width / size.x, rect.height / size.y};
}

const std::vector<std::vector<glm::vec2>>& Sprite::outline() const {
  if (!outline_.empty()) return outline_;
  const auto whole = bounds();
  if (!texture->isReadable()) {
    outline_ = {{whole.lower(), {whole.x + whole.width, whole.y}, whole.upper(), {whole.x, whole.y + whole.height}}};
    return outline_;
  }
  // Fine enough for a finger, with few enough corners for physics.
  constexpr float finest = 64;
  // A side of 640 pixels gives cells of 10 pixels; pictures up to 64 pixels are traced pixel by
  // pixel.
  const float cell = std::max(1.0f, std::max(rect.width, rect.height) / finest);
  const glm::ivec2 cells(std::ceil(rect.width / cell), std::ceil(rect.height / cell));
  const auto isSolid = [&](int x, int y) {
    // Looks at the middle of the cell. The number of cells is rounded up, so the last middle can
    // lie outside and is moved back in.
    const auto at = glm::min(rect.lower() + (glm::vec2(x, y) + 0.5f) * cell, rect.upper() - 1.0f);
    return texture->pixel(static_cast<int>(at.x), static_cast<int>(at.y)).a >= 26;
  };
  outline_ = traceOutlines(cells, isSolid);
  for (auto& loop : outline_)
    for (auto& corner : loop) corner = whole.lower() + glm::min(corner * cell, rect.size()) / kPixelsPerUnit;
  // An empty loop marks a fully transparent picture as traced; otherwise each call would trace it
  // again.
  if (outline_.empty()) outline_.push_back({});
  return outline_;
}

}  // namespace engine
