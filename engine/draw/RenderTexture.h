#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A picture that cameras draw into. Its content lasts until it is cleared.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height, const std::string& name = "");
  ~RenderTexture() override;

  void clear(glm::vec4 colour = glm::vec4(0));
  // Copies a part of the picture, not premultiplied; also possible while cameras are drawing.
  std::shared_ptr<Texture> read(int x, int y, int width, int height) const;
  std::shared_ptr<Texture> read() const { return read(0, 0, width_, height_); }
  // Draws another picture over all of this one; does nothing while no window is open.
  void draw(const Texture& picture);
  void resizeTarget(int width, int height);  // loses the content

  GpuPicture onGpu(bool alone = false) const override;
  unsigned target() const;

 private:
  void make() const;
  void drop() const;
  mutable unsigned frame_ = 0;
  mutable unsigned colours_ = 0;
};

}  // namespace engine
