#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

// What a wall or a floor looks like at rest. Patterns in perspective cost several times as much to draw as a picture of
// them, and rooms fill the view; so each is painted once, and anew when it changes.
class PaintedSurface {
 public:
  static bool suits(const Material& material);
  // As two triangles or more, with the colours of its corners left out: they may change in each frame.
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
