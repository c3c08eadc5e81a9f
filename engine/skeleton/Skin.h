#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

namespace engine {

// A picture hung on a bone. Its own place counts from the bone.
struct Attachment {
  std::string name;
  std::shared_ptr<Sprite> sprite;
  glm::vec2 position{0};
  float rotation = 0;
  glm::vec2 scale{1};
  glm::vec4 colour{1};
  std::shared_ptr<Material> material;  // none: that of the renderer

  // Another picture at the same place, such as a sticker on its box; put it into a skin to have it seen.
  std::shared_ptr<Attachment> showing(std::shared_ptr<Sprite> other, std::shared_ptr<Material> drawnWith = {}, float unitsPerPixel = 0.01f) const;
};

// Which pictures a skeleton wears: one for each place in a slot that animations may ask for by name. Several can be
// put together, such as a creature's body and a hat.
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
  void set(int slot, const std::string& name, std::shared_ptr<const Attachment> attachment);  // replaced in place
  void remove(int slot, const std::string& name);
  void add(const Skin& other);
  std::shared_ptr<Skin> copy(const std::string& name) const;
  const std::vector<Entry>& entries() const { return entries_; }  // in the order in which they came

 private:
  std::vector<Entry> entries_;
};

}  // namespace engine
