#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"

namespace engine {

// A corner of a triangle as it is painted.
struct Vertex {
  glm::vec2 position{0};  // in the world
  glm::vec2 uv{0};        // in the picture, from its lower left corner
  glm::vec2 place{0};     // in the thing's own rectangle, 0…1; effects are placed by it
  glm::vec4 colour{1};
};

// The same as the card is given it: thousands are written and read in each frame, so it is small.
struct CardVertex {
  glm::vec2 position, uv, place;
  std::uint32_t colour;  // a byte each for red, green, blue and opacity
};

// What is painted over what: the layer first, then the order, then the greater depth (it is further away), then what
// was added first.
struct SortKey {
  int layer = 0;
  int order = 0;
  float depth = 0;

  // Layers by name, in painting order.
  static int layerNumber(const std::string& name);  // "Default", and an error line, when there is none
  static std::string layerName(int number);
};

// Everything that a camera shows in a frame, as triangles. Sprites, skeletons, particles, texts and interface elements
// add themselves; the painter puts them in order and draws what it can in one go.
class DrawList {
 public:
  struct Item {
    const Material* material;  // none: the picture times the colours
    GpuPicture picture;
    std::uint32_t firstIndex, indexCount;
    std::optional<Rect> clip;  // in pixels of the target
    float fineness;            // how many of the picture's pixels lie on a square unit; infinite if it has no smaller versions
    bool isWhite;              // the picture is shown in its own colours
    bool isTurned;             // its sides do not run along those of the world
  };

  // `texture` may be none for plain colour. Indices count from the first of these vertices.
  void add(SortKey key, std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, const Texture* texture,
           const Material* material = nullptr);
  // Four corners: lower left, lower right, upper right, upper left.
  void addQuad(SortKey key, std::span<const Vertex, 4> corners, const Texture* texture, const Material* material = nullptr);
  // A part of a picture, told as a share of it. `place` says what it reaches to the right and up, and where its lower left
  // corner is. This is what most things are, and the quickest way.
  void addPicture(SortKey key, const glm::mat3x2& place, Rect part, glm::vec4 colour, const Texture* texture, const Material* material = nullptr);
  // A whole picture in a rectangle.
  void addPicture(SortKey key, const Texture& picture, Rect rect, glm::vec4 colour);

  // What is added between these calls is drawn together, at the place of `key`.
  void beginGroup(SortKey key);
  void endGroup();
  // Until the next call, only what lies in this rectangle of the target is seen.
  void setClip(std::optional<Rect> clip) { clip_ = clip; }

  void clear();
  void sort();

  // The box around what an item shows.
  Rect areaOf(const Item& item) const;
  const std::vector<Item>& items() const { return items_; }
  // Places in `items`, the one painted first at the front; as of the last `sort`.
  const std::vector<std::uint32_t>& order() const { return order_; }
  const std::vector<CardVertex>& vertices() const { return vertices_; }
  const std::vector<std::uint32_t>& indices() const { return indices_; }

 private:
  // An item or a whole group among those that stand in the same group.
  struct Place {
    std::uint64_t first;  // to be compared in this order
    std::uint32_t second;
    int index;  // a group's is negative
    unsigned byte(int number) const;
  };
  // The new item, which shows the indices from here on.
  Item& addItem(const SortKey& key, const GpuPicture& picture, const Material* material);
  void addPlace(const SortKey& key, int index);
  void paintGroup(int group);

  std::vector<Item> items_;
  std::vector<std::uint32_t> order_;
  std::vector<Place> places_;  // in the order in which they were added, until they are sorted
  std::vector<Place> sorted_;
  std::vector<std::size_t> firstOfGroup_;
  std::vector<CardVertex> vertices_;
  std::vector<std::uint32_t> indices_;
  std::vector<int> outerGroups_;  // of each group; -1: none
  int group_ = -1;
  std::optional<Rect> clip_;
};

}  // namespace engine
