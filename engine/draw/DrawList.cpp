#include "engine/draw/DrawList.h"

#include <algorithm>
#include <array>
#include <bit>
#include <numeric>
#include <tuple>

#include "engine/core/Log.h"

namespace engine {
namespace {

constexpr std::array<const char*, 5> layers{"Background", "Default", "Creatures", "ForeGround", "Interface"};
constexpr int kDefaultLayer = 1;

constexpr std::uint32_t kSign = 0x80000000;

// A whole number that grows with the given one.
std::uint32_t ascending(float number) {
  const auto bits = std::bit_cast<std::uint32_t>(number);
  return bits & kSign ? ~bits : bits | kSign;
}

// An outline needs room around the picture.
void grow(std::span<Vertex> corners, float margin) {
  const auto middle = (corners[0].position + corners[2].position) / 2.0f;
  const auto uv = (corners[0].uv + corners[2].uv) / 2.0f, place = (corners[0].place + corners[2].place) / 2.0f;
  const float factor = 1 + 2 * margin;
  for (auto& corner : corners) {
    corner.position = middle + (corner.position - middle) * factor;
    corner.uv = uv + (corner.uv - uv) * factor;
    corner.place = place + (corner.place - place) * factor;
  }
}

}  // namespace

int SortKey::layerNumber(const std::string& name) {
  for (std::size_t i = 0; i < layers.size(); ++i)
    if (name == layers[i]) return static_cast<int>(i) - kDefaultLayer;
  Log::error("There is no sorting layer \"" + name + "\"");
  return 0;
}

std::string SortKey::layerName(int number) {
  const auto index = static_cast<std::size_t>(number + kDefaultLayer);
  return index < layers.size() ? layers[index] : "Default";
}

void DrawList::add(SortKey key, std::span<const Vertex> vertices, std::span<const std::uint16_t> indices,
                   const Texture* texture, const Material* material) {
  if (indices.empty()) return;
  const auto base = static_cast<std::uint32_t>(vertices_.size());
  const bool shared = !material || material->shader == "plain";
  auto picture = texture ? texture->onGpu(!shared) : GpuPicture{};
  picture.isSolid = (!texture || picture.isSolid) && std::ranges::all_of(vertices, [](const Vertex& vertex) { return vertex.colour.a >= 1; });
  const bool isWhite = std::ranges::all_of(vertices, [](const Vertex& vertex) { return vertex.colour == glm::vec4(1); });
  items_.push_back({key, sequence_++, shared && !material ? nullptr : material, picture,
                    static_cast<std::uint32_t>(indices_.size()), static_cast<std::uint32_t>(indices.size()), clip_,
                    group_, isWhite});
  vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
  if (texture)
    for (auto vertex = vertices_.begin() + base; vertex != vertices_.end(); ++vertex)
      vertex->uv = picture.at(vertex->uv);
  for (auto index : indices) indices_.push_back(base + index);
  if (!shared && vertices.size() == 4 && material->shader == "outline")
    grow(std::span(vertices_).last(4), material->number("_OutlineSize"));
}

void DrawList::addQuad(SortKey key, std::span<const Vertex, 4> corners, const Texture* texture,
                       const Material* material) {
  static constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
  add(key, corners, triangles, texture, material);
}

void DrawList::addPicture(SortKey key, const Texture& picture, Rect rect, glm::vec4 colour) {
  const glm::vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  std::array<Vertex, 4> vertices;
  for (int i = 0; i < 4; ++i) vertices[i] = {rect.at(corners[i]), corners[i], corners[i], colour};
  addQuad(key, vertices, &picture);
}

Rect DrawList::areaOf(const Item& item) const {
  glm::vec2 lower = vertices_[indices_[item.firstIndex]].position, upper = lower;
  for (auto i = item.firstIndex; i < item.firstIndex + item.indexCount; ++i) {
    const auto at = vertices_[indices_[i]].position;
    lower = glm::min(lower, at);
    upper = glm::max(upper, at);
  }
  return Rect::between(lower, upper);
}

void DrawList::beginGroup(SortKey key) {
  groups_.push_back({key, sequence_++, group_});
  group_ = static_cast<int>(groups_.size()) - 1;
}

void DrawList::endGroup() { group_ = groups_[group_].outer; }

void DrawList::clear() {
  items_.clear();
  order_.clear();
  vertices_.clear();
  indices_.clear();
  groups_.clear();
  group_ = -1;
  clip_.reset();
  sequence_ = 0;
}

// What has the greater depth is further away and comes first.
DrawList::Place DrawList::placeOf(int outer, const SortKey& key, std::uint32_t sequence, int index) {
  const auto group = static_cast<std::uint64_t>(outer + 1), layer = static_cast<std::uint64_t>(key.layer + 128) & 0xff;
  const auto order = static_cast<std::uint32_t>(key.order) ^ kSign;
  return {group << 40 | layer << 32 | order, std::uint64_t{ascending(0.0f - key.depth)} << 32 | sequence, index};
}

void DrawList::sort() {
  places_.clear();
  for (std::size_t i = 0; i < items_.size(); ++i)
    places_.push_back(placeOf(items_[i].group, items_[i].key, items_[i].sequence, static_cast<int>(i)));
  for (std::size_t i = 0; i < groups_.size(); ++i)
    places_.push_back(placeOf(groups_[i].outer, groups_[i].key, groups_[i].sequence, ~static_cast<int>(i)));
  std::sort(places_.begin(), places_.end(),
            [](auto& a, auto& b) { return std::tie(a.first, a.second) < std::tie(b.first, b.second); });

  firstOfGroup_.assign(groups_.size() + 2, 0);
  for (auto& place : places_) ++firstOfGroup_[(place.first >> 40) + 1];
  std::partial_sum(firstOfGroup_.begin(), firstOfGroup_.end(), firstOfGroup_.begin());
  order_.clear();
  paintGroup(-1);
}

void DrawList::paintGroup(int group) {
  for (auto i = firstOfGroup_[static_cast<std::size_t>(group + 1)];
       i < firstOfGroup_[static_cast<std::size_t>(group + 2)]; ++i) {
    const int index = places_[i].index;
    if (index < 0)
      paintGroup(~index);
    else
      order_.push_back(static_cast<std::uint32_t>(index));
  }
}

}  // namespace engine
