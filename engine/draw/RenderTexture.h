#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A picture that cameras draw into. What is in it lasts until it is cleared.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height, const std::string& name = "");
  ~RenderTexture() override;

  void clear(glm::vec4 colour = glm::vec4(0));
  // Pixels of a part of it, not premultiplied; also while cameras are drawing.
  std::shared_ptr<Texture> read(int x, int y, int width, int height) const;
  std::shared_ptr<Texture> read() const { return read(0, 0, width_, height_); }
  // Another picture over all of it.
  void draw(const Texture& picture);
  void resizeTarget(int width, int height);  // what was in it is gone

  GpuPicture onGpu(bool alone = false) const override;
  unsigned target() const;

 private:
  void make() const;
  void drop() const;
  mutable unsigned frame_ = 0;
  mutable unsigned colours_ = 0;
};

}  // namespace engine
