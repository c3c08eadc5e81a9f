/*
 * Collects the triangles of a frame and works out the order in which they are painted. Adding
 * something appends vertices, indices and an item, and also a place: a sort key of twelve bytes
 * with the item's number. A group gets a place among its neighbours too. `sort` orders only the
 * places, so items and vertices keep their indices; then it walks through the groups from the
 * outermost one and fills `order_`. Whatever is added later is missing from `order_` until `sort`
 * runs again.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>
#include <array>
#include <bit>
#include <glm/gtc/packing.hpp>
#include <limits>
#include <numeric>

#include "engine/core/Log.h"

namespace engine {
namespace {

// From back to front. Numbers count from "Default", so "Background" is -1 and "Interface" is 3;
// `kDefaultLayer` must remain the index of "Default".
constexpr std::array<const char*, 5> layers{"Background", "Default", "Creatures", "ForeGround", "Interface"};
constexpr int kDefaultLayer = 1;

constexpr std::uint32_t kSign = 0x80000000;

// Maps a float to an integer with the same order, as the sort needs it.
std::uint32_t ascending(float number) {
  // The bits of negative floats grow as the number falls, so all of them are flipped. Other floats
  // only get the top bit, which lifts them above the negative ones: -1 is 0xBF800000 and becomes
  // 0x407FFFFF, 1 is 0x3F800000 and becomes 0xBF800000.
  const auto bits = std::bit_cast<std::uint32_t>(number);
  return bits & kSign ? ~bits : bits | kSign;
}

// The picture on the card. Shaders other than "plain" get a texture of their own, since they may read beyond the
// picture's edge.
GpuPicture pictureFor(const Material* material, const Texture* texture) {
  return texture ? texture->onGpu(material && material->shader != "plain") : GpuPicture{};
}

// Pixels of the picture per square unit of the world. `part` and `place` hold the same two sides, in the texture and
// in the world.
float finenessOf(const GpuPicture& picture, const glm::mat2& part, const glm::mat2& place) {
  if (picture.size.x <= 0) return std::numeric_limits<float>::infinity();
  // For example, half the width and half the height of a 256 x 256 picture, on a square of 2 x 2
  // units, give 0.25 * 65536 / 4 = 4096.
  return std::abs(glm::determinant(part)) * picture.size.x * picture.size.y / std::abs(glm::determinant(place));
}

// A side runs along an axis when one of its components is almost zero, so mirrored pictures and
// quarter turns count as upright, too.
bool isUpright(const glm::mat2& sides) {
  const auto runsAlong = [](glm::vec2 side) { return std::min(std::abs(side.x), std::abs(side.y)) < 1e-4f; };
  return runsAlong(sides[0]) && runsAlong(sides[1]);
}

// Enlarges a picture's rectangle by a margin, in which the outline shader draws.
void grow(std::span<CardVertex> corners, float margin) {
  // Corners 0 and 2 must be opposite. The margin is a share of the size and is added on both
  // sides: 0.1 gives a factor of 1.2. `uv` and `place` grow along with the position, so the
  // picture itself keeps its size and the new rim lies outside 0…1.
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
  // A number below the first layer wraps around to a huge index, so one comparison catches both
  // ends.
  const auto index = static_cast<std::size_t>(number + kDefaultLayer);
  return index < layers.size() ? layers[index] : "Default";
}

void DrawList::add(SortKey key, std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, const Texture* texture,
                   const Material* material) {
  // Without indices there is no first triangle to measure below, and no place is taken in the
  // order.
  if (indices.empty()) return;
  const auto picture = pictureFor(material, texture);
  // Must come before the indices are appended, as it notes where they start.
  auto& item = addItem(key, picture, material);
  const auto base = static_cast<std::uint32_t>(vertices_.size());
  for (auto& vertex : vertices)
    vertices_.push_back({vertex.position, texture ? picture.at(vertex.uv) : vertex.uv, vertex.place, glm::packUnorm4x8(vertex.colour)});
  // Taken only after the last vertex is in, since a growing vector would move the memory that the
  // span points to.
  const auto added = std::span(vertices_).subspan(base);
  for (auto index : indices) indices_.push_back(base + index);
  item.indexCount = static_cast<std::uint32_t>(indices.size());
  // Changes the item's own copy of the picture: one vertex that lets something shine through is
  // enough to make the item not solid.
  item.picture.isSolid = (!texture || picture.isSolid) && std::ranges::all_of(vertices, [](auto& vertex) { return vertex.colour.a >= 1; });
  item.isWhite = std::ranges::all_of(vertices, [](auto& vertex) { return vertex.colour == glm::vec4(1); });
  // `fineness` and `isTurned` are measured at the first triangle only.
  const auto &a = added[indices[0]], &b = added[indices[1]], &c = added[indices[2]];
  item.fineness = finenessOf(picture, {b.uv - a.uv, c.uv - a.uv}, {b.position - a.position, c.position - a.position});
  // Two sides that meet in a corner are checked. An index count that is no multiple of six cannot
  // consist of rectangles alone and counts as turned.
  item.isTurned = indices.size() % 6 || !isUpright({b.position - a.position, c.position - b.position});
  if (vertices.size() == 4 && material && material->shader == "outline") grow(added, material->number("_OutlineSize"));
}

// Writes number by number to the final place, since thousands of pictures are added in each frame.
void DrawList::addPicture(SortKey key, const glm::mat3x2& place, Rect part, glm::vec4 colour, const Texture* texture, const Material* material) {
  const auto picture = pictureFor(material, texture);
  auto& item = addItem(key, picture, material);
  const auto base = static_cast<std::uint32_t>(vertices_.size());
  vertices_.resize(base + 4);
  const auto bytes = glm::packUnorm4x8(colour);
  for (unsigned i = 0; i < 4; ++i) {
    auto& corner = vertices_[base + i];
    // Goes around the rectangle: (0, 0), (1, 0), (1, 1), (0, 1). With sides (2, 0) and (0, 1) and
    // the corner (5, 5), the third position is (7, 6).
    const float right = i == 1 || i == 2 ? 1 : 0, up = i >= 2 ? 1 : 0;
    corner.position.x = place[0].x * right + place[1].x * up + place[2].x;
    corner.position.y = place[0].y * right + place[1].y * up + place[2].y;
    corner.uv.x = picture.origin.x + (part.x + part.width * right) * picture.scale.x;
    corner.uv.y = picture.origin.y + (part.y + part.height * up) * picture.scale.y;
    corner.place.x = right;
    corner.place.y = up;
    corner.colour = bytes;
  }
  for (unsigned corner : {0, 1, 2, 0, 2, 3}) indices_.push_back(base + corner);
  item.indexCount = 6;
  item.picture.isSolid = (!texture || picture.isSolid) && colour.a >= 1;
  item.isWhite = colour == glm::vec4(1);
  const glm::mat2 sides(place[0], place[1]);
  item.fineness = finenessOf(picture, {part.width * picture.scale.x, 0, 0, part.height * picture.scale.y}, sides);
  item.isTurned = !isUpright(sides);
  if (material && material->shader == "outline") grow(std::span(vertices_).last(4), material->number("_OutlineSize"));
}

// The caller still has to fill in the index count and the measured values. The reference holds
// only until the next item is added.
DrawList::Item& DrawList::addItem(const SortKey& key, const GpuPicture& picture, const Material* material) {
  // Comes before the item is appended, so that the present size is the new item's index.
  addPlace(key, static_cast<int>(items_.size()));
  auto& item = items_.emplace_back();
  item.material = material;
  item.picture = picture;
  item.firstIndex = static_cast<std::uint32_t>(indices_.size());
  item.clip = clip_;
  return item;
}

void DrawList::addQuad(SortKey key, std::span<const Vertex, 4> corners, const Texture* texture, const Material* material) {
  static constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
  add(key, corners, triangles, texture, material);
}

// The columns of the matrix are the lower side, the left side and the lower left corner.
void DrawList::addPicture(SortKey key, const Texture& picture, Rect rect, glm::vec4 colour) {
  addPicture(key, {rect.width, 0, 0, rect.height, rect.x, rect.y}, {0, 0, 1, 1}, colour, &picture);
}

// Starts from the first index, so the item must have one. The margin of an outline is included.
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
  // Must run while `group_` is still the outer group, to which this place belongs. The complement
  // is negative even for group 0, which is stored as -1, so it cannot be mistaken for an item.
  addPlace(key, ~static_cast<int>(outerGroups_.size()));
  outerGroups_.push_back(group_);
  group_ = static_cast<int>(outerGroups_.size()) - 1;
}

// Needs an open group, as -1 is no index.
void DrawList::endGroup() { group_ = outerGroups_[group_]; }

// Also closes open groups and lifts the clip. `sorted_` and `firstOfGroup_` can stay, since `sort`
// sets them up anew.
void DrawList::clear() {
  items_.clear();
  order_.clear();
  places_.clear();
  vertices_.clear();
  indices_.clear();
  outerGroups_.clear();
  group_ = -1;
  clip_.reset();
}

// The depth is negated, so that objects with a greater depth, which are further away, come first.
void DrawList::addPlace(const SortKey& key, int index) {
  // Adding one makes 0 of "no group". Layers from -128 to 127 keep their order in one byte.
  // Outside of groups, layer 0 with order 5 gives 0x8080000005.
  const auto group = static_cast<std::uint64_t>(group_ + 1), layer = static_cast<std::uint64_t>(key.layer + 128) & 0xff;
  const auto order = static_cast<std::uint32_t>(key.order) ^ kSign;
  // Subtracting from zero, unlike a minus sign, gives the same bits for a depth of 0 and of -0, so
  // that such keys are equal.
  places_.push_back({group << 40 | layer << 32 | order, ascending(0.0f - key.depth), index});
}

// Byte 0 is the least significant one. Bytes 0 to 3 come from `second`, 4 to 11 from `first`.
unsigned DrawList::Place::byte(int number) const { return (number < 4 ? second >> number * 8 : first >> (number - 4) * 8) & 0xff; }

// Stable radix sort, least significant byte first; skips bytes that are equal in all keys.
void DrawList::sort() {
  // Gathers the bits in which any key differs from the first one. With no places or equal keys it
  // stays zero, and no pass is made.
  Place differing{};
  for (auto& place : places_) {
    differing.first |= place.first ^ places_[0].first;
    differing.second |= place.second ^ places_[0].second;
  }
  sorted_.resize(places_.size());
  for (int byte = 0; byte < 12; ++byte) {
    if (!differing.byte(byte)) continue;
    // After the sums, `next[b]` is the first position for byte value b. The bytes 3, 1, 3 give
    // `next[1]` = 0 and `next[3]` = 1.
    std::array<std::uint32_t, 257> next{};
    for (auto& place : places_) ++next[place.byte(byte) + 1];
    std::partial_sum(next.begin(), next.end(), next.begin());
    // Going forward keeps places with equal bytes in their order, on which the later passes rely.
    for (auto& place : places_) sorted_[next[place.byte(byte)]++] = place;
    places_.swap(sorted_);
  }

  // The group is the highest part of the key, so its places are now neighbours. Those of group g
  // start at entry g + 1 and end before entry g + 2, hence two entries more than there are groups.
  firstOfGroup_.assign(outerGroups_.size() + 2, 0);
  for (auto& place : places_) ++firstOfGroup_[(place.first >> 40) + 1];
  std::partial_sum(firstOfGroup_.begin(), firstOfGroup_.end(), firstOfGroup_.begin());
  order_.clear();
  paintGroup(-1);
}

// A nested group is painted completely where its own place stands; an empty one adds nothing.
void DrawList::paintGroup(int group) {
  for (auto i = firstOfGroup_[static_cast<std::size_t>(group + 1)]; i < firstOfGroup_[static_cast<std::size_t>(group + 2)]; ++i) {
    const int index = places_[i].index;
    if (index < 0)
      paintGroup(~index);
    else
      order_.push_back(static_cast<std::uint32_t>(index));
  }
}

}  // namespace engine
