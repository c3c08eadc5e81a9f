#pragma once

#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

class AtlasPage;

// The place of a small picture on a page that it shares with others. The destructor gives the place back.
class AtlasPlace {
 public:
  AtlasPlace(AtlasPage* page, glm::ivec2 corner, glm::ivec2 size) : page_(page), corner_(corner), size_(size) {}
  ~AtlasPlace();
  void write(const std::vector<Pixel>& pixels);
  GpuPicture picture() const;

 private:
  AtlasPage* page_;
  glm::ivec2 corner_;
  glm::ivec2 size_;
  bool isSolid_ = false;
};

// Puts small pictures together on large textures, so that objects with different pictures are drawn in one go.
class Atlas {
 public:
  static constexpr int kPageSize = 2048;
  static constexpr int kLargestPicture = 700;
  static std::unique_ptr<AtlasPlace> place(glm::ivec2 size);  // null for large pictures
};

}  // namespace engine
