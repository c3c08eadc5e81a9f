#include "engine/draw/DrawList.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/core/Log.h"

namespace engine {
namespace {

constexpr std::array<const char*, 5> layers{"Background", "Default", "Creatures", "ForeGround", "Interface"};
constexpr int kDefaultLayer = 1;

bool keyIsBefore(const SortKey& a, std::uint32_t sequenceA, const SortKey& b, std::uint32_t sequenceB) {
  return std::make_tuple(a.layer, a.order, -a.depth, sequenceA) < std::make_tuple(b.layer, b.order, -b.depth, sequenceB);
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

void DrawList::add(SortKey key, std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, const Texture* texture,
                   const Material* material) {
  if (indices.empty()) return;
  const auto base = static_cast<std::uint32_t>(vertices_.size());
  const bool shared = !material || material->shader == "plain";
  const auto picture = texture ? texture->onGpu(!shared) : GpuPicture{};
  items_.push_back({key, sequence_++, shared && !material ? nullptr : material, picture, static_cast<std::uint32_t>(indices_.size()),
                    static_cast<std::uint32_t>(indices.size()), clip_, group_});
  vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
  if (texture)
    for (auto vertex = vertices_.begin() + base; vertex != vertices_.end(); ++vertex) vertex->uv = picture.at(vertex->uv);
  for (auto index : indices) indices_.push_back(base + index);
}

void DrawList::addQuad(SortKey key, std::span<const Vertex, 4> corners, const Texture* texture, const Material* material) {
  static constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
  add(key, corners, triangles, texture, material);
}

void DrawList::addPicture(SortKey key, const Texture& picture, Rect rect, glm::vec4 colour) {
  const glm::vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  std::array<Vertex, 4> vertices;
  for (int i = 0; i < 4; ++i) vertices[i] = {rect.at(corners[i]), corners[i], corners[i], colour};
  addQuad(key, vertices, &picture);
}

void DrawList::beginGroup(SortKey key) {
  groups_.push_back({key, sequence_++, group_});
  group_ = static_cast<int>(groups_.size()) - 1;
}

void DrawList::endGroup() { group_ = groups_[group_].outer; }

void DrawList::clear() {
  items_.clear();
  vertices_.clear();
  indices_.clear();
  groups_.clear();
  group_ = -1;
  clip_.reset();
  sequence_ = 0;
}

std::vector<int> DrawList::groupsOf(const Item& item) const {
  std::vector<int> chain;
  for (int group = item.group; group >= 0; group = groups_[group].outer) chain.insert(chain.begin(), group);
  return chain;
}

// Two things in different groups stand as their groups do, at the first level where these differ.
bool DrawList::isBefore(const Item& a, const Item& b) const {
  if (a.group == b.group) return keyIsBefore(a.key, a.sequence, b.key, b.sequence);
  const auto groupsA = groupsOf(a), groupsB = groupsOf(b);
  std::size_t level = 0;
  while (level < groupsA.size() && level < groupsB.size() && groupsA[level] == groupsB[level]) ++level;
  const auto place = [&](const Item& item, const std::vector<int>& groups) {
    return level < groups.size() ? std::pair(groups_[groups[level]].key, groups_[groups[level]].sequence) : std::pair(item.key, item.sequence);
  };
  const auto [keyA, sequenceA] = place(a, groupsA);
  const auto [keyB, sequenceB] = place(b, groupsB);
  return keyIsBefore(keyA, sequenceA, keyB, sequenceB);
}

void DrawList::sort() {
  std::sort(items_.begin(), items_.end(), [this](const Item& a, const Item& b) { return isBefore(a, b); });
}

}  // namespace engine
