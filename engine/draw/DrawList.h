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

// A corner of a triangle that is painted.
struct Vertex {
  glm::vec2 position{0};  // in the world
  glm::vec2 uv{0};        // in the picture, from its lower left corner
  glm::vec2 place{0};     // in the object's own rectangle, 0…1; effects are placed by it
  glm::vec4 colour{1};
};

// A vertex as the card gets it. Thousands are written and read in each frame, so it is small.
struct CardVertex {
  glm::vec2 position, uv, place;
  std::uint32_t colour;  // a byte each for red, green, blue and opacity
};

// Determines what is painted over what: the layer first, then the order, then the depth (greater is further away). Of
// equal keys, the one that was added first is painted first.
struct SortKey {
  int layer = 0;
  int order = 0;
  float depth = 0;

  // The number of a layer grows in painting order.
  static int layerNumber(const std::string& name);  // logs an error and returns "Default" when there is no such layer
  static std::string layerName(int number);
};

// Everything that a camera shows in a frame, as triangles. Sprites, skeletons, particles, texts and interface
// elements add themselves; the painter sorts the list and draws neighbours in one go where it can.
class DrawList {
 public:
  struct Item {
    const Material* material;  // null: the picture times the colours
    GpuPicture picture;
    std::uint32_t firstIndex, indexCount;
    std::optional<Rect> clip;  // in pixels of the target
    float fineness;            // pixels of the picture per square unit; infinite if it has no smaller versions
    bool isWhite;              // the picture is shown in its own colours
    bool isTurned;             // its sides are not parallel to those of the world
  };

  // `texture` may be null for plain colour. Indices count from the first of these vertices.
  void add(SortKey key, std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, const Texture* texture,
           const Material* material = nullptr);
  // Four corners: lower left, lower right, upper right, upper left.
  void addQuad(SortKey key, std::span<const Vertex, 4> corners, const Texture* texture, const Material* material = nullptr);
  // Adds a part of a picture, given in shares of it. `place` holds the vectors of the rectangle's lower and left side
  // and its lower left corner. This is the quickest way, which most objects use.
  void addPicture(SortKey key, const glm::mat3x2& place, Rect part, glm::vec4 colour, const Texture* texture, const Material* material = nullptr);
  // Adds a whole picture in a rectangle.
  void addPicture(SortKey key, const Texture& picture, Rect rect, glm::vec4 colour);

  // Items that are added between these calls are drawn together, at the place of `key`.
  void beginGroup(SortKey key);
  void endGroup();
  // Items that are added from now on are only visible within this rectangle of the target.
  void setClip(std::optional<Rect> clip) { clip_ = clip; }

  void clear();
  void sort();

  // The box around an item, in the world.
  Rect areaOf(const Item& item) const;
  const std::vector<Item>& items() const { return items_; }
  // Indices into `items` in painting order, as of the last `sort`.
  const std::vector<std::uint32_t>& order() const { return order_; }
  const std::vector<CardVertex>& vertices() const { return vertices_; }
  const std::vector<std::uint32_t>& indices() const { return indices_; }

 private:
  // The place of an item or a whole group within its outer group.
  struct Place {
    std::uint64_t first;  // `first` is compared before `second`
    std::uint32_t second;
    int index;  // of the item, or the complement (~) of a group's index
    unsigned byte(int number) const;
  };
  // Adds an item whose indices start at the present end of `indices_`.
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
  std::vector<int> outerGroups_;  // the outer group of each group; -1: none
  int group_ = -1;
  std::optional<Rect> clip_;
};

}  // namespace engine
