#include "engine/draw/Sprite.h"

#include <algorithm>

#include "engine/data/Content.h"
#include "engine/data/Resources.h"

namespace engine {
namespace {

std::string besides(const std::string& picture) { return picture.substr(0, picture.rfind('.')) + ".sprite"; }

// The convex hull of what is not clear, which is near enough for touches.
std::vector<glm::vec2> hull(std::vector<glm::vec2> points) {
  std::sort(points.begin(), points.end(), [](auto a, auto b) { return a.x < b.x || (a.x == b.x && a.y < b.y); });
  std::vector<glm::vec2> result;
  const auto turnsRight = [&](glm::vec2 next) {
    const auto a = result[result.size() - 2], b = result.back();
    return (b.x - a.x) * (next.y - a.y) - (b.y - a.y) * (next.x - a.x) <= 0;
  };
  for (int side = 0; side < 2; ++side) {
    const auto start = result.size();
    for (auto& point : points) {
      while (result.size() >= start + 2 && turnsRight(point)) result.pop_back();
      result.push_back(point);
    }
    if (!result.empty()) result.pop_back();
    std::reverse(points.begin(), points.end());
  }
  return result;
}

}  // namespace

Sprite::Sprite(std::shared_ptr<Texture> texture, Rect rect, glm::vec2 pivot) : texture(std::move(texture)), rect(rect), pivot(pivot) {}

std::shared_ptr<Sprite> Sprite::make(std::shared_ptr<Texture> texture) {
  const auto size = texture->size();
  auto sprite = std::make_shared<Sprite>(texture, Rect{0, 0, size.x, size.y});
  sprite->name = texture->name;
  return sprite;
}

std::shared_ptr<Sprite> Sprite::load(const std::string& file) {
  const auto texture = Resources::load<Texture>(file.substr(Content::folder().empty() ? 0 : Content::folder().size() + 1));
  if (!texture) return nullptr;
  auto sprite = make(texture);
  const auto more = Content::find(besides(file).substr(Content::folder().empty() ? 0 : Content::folder().size() + 1), {});
  if (!more.empty()) sprite->read(Content::readJson(more), more);
  return sprite;
}

std::shared_ptr<Sprite> Sprite::fromAtlas(const std::string& picture, const std::string& name) {
  const auto texture = Resources::load<Texture>(picture);
  const auto file = Content::find(picture, {".sprite"});
  const auto json = file.empty() ? Json() : Content::readJson(file);
  const auto* entry = json["sprites"].find(name);
  if (!texture || !entry) return nullptr;
  auto sprite = make(texture);
  sprite->name = name;
  sprite->read(*entry, file + ", " + name);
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
  std::vector<glm::vec2> points;
  const int left = static_cast<int>(rect.x), bottom = static_cast<int>(rect.y);
  for (int y = 0; y < static_cast<int>(rect.height); ++y) {
    int first = -1, last = -1;
    for (int x = 0; x < static_cast<int>(rect.width); ++x) {
      if (texture->pixel(left + x, bottom + y).a < 26) continue;
      if (first < 0) first = x;
      last = x + 1;
    }
    if (first < 0) continue;
    for (int edge : {first, last})
      for (int side : {y, y + 1}) points.push_back(whole.lower() + glm::vec2(edge, side) / kPixelsPerUnit);
  }
  outline_ = {hull(std::move(points))};
  return outline_;
}

}  // namespace engine
