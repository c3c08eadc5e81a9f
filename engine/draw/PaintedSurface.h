#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

// A picture of a wall or a floor whose pattern does not change. Patterns in perspective cost several times as much to
// draw as a picture of them, and rooms fill the view; so each surface is painted once, and again when it changes.
class PaintedSurface {
 public:
  static bool suits(const Material& material);
  // The corners' colours may change in each frame without painting the surface again.
  void show(DrawList& list, SortKey key, std::span<const Vertex> corners, std::span<const std::uint16_t> triangles, const Material& material);
  void forget() { picture_.reset(); }

 private:
  class Picture;
  bool isUpToDate(std::span<const Vertex> corners, const Material& material, float pixelsPerUnit) const;
  void paint(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles);

  std::shared_ptr<Picture> picture_;
  std::vector<Vertex> corners_;
  Material material_;
  float pixelsPerUnit_ = 0;
};

}  // namespace engine
