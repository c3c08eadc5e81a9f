#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

namespace engine {

// A picture that hangs on a bone. Its position, rotation and scale are relative to the bone.
struct Attachment {
  std::string name;
  std::shared_ptr<Sprite> sprite;
  glm::vec2 position{0};
  float rotation = 0;
  glm::vec2 scale{1};
  glm::vec4 colour{1};
  std::shared_ptr<Material> material;  // null: that of the renderer

  // Returns a copy with another picture at the same place, such as a sticker on its box. It is seen once it is set in a
  // skin.
  std::shared_ptr<Attachment> showing(std::shared_ptr<Sprite> other, std::shared_ptr<Material> drawnWith = {}, float unitsPerPixel = 0.01f) const;
};

// The pictures that a skeleton wears: one for each name that animations may show in a slot. Skins can be put together,
// such as a creature's body and a hat.
class Skin {
 public:
  struct Entry {
    int slot;
    std::string name;
    std::shared_ptr<const Attachment> attachment;
  };

  explicit Skin(std::string name) : name(std::move(name)) {}
  const std::string name;

  std::shared_ptr<const Attachment> get(int slot, const std::string& name) const;
  void set(int slot, const std::string& name, std::shared_ptr<const Attachment> attachment);  // an entry that exists keeps its place in the order
  void remove(int slot, const std::string& name);
  void add(const Skin& other);
  std::shared_ptr<Skin> copy(const std::string& name) const;
  const std::vector<Entry>& entries() const { return entries_; }  // in the order in which they were added

 private:
  std::vector<Entry> entries_;
};

}  // namespace engine
