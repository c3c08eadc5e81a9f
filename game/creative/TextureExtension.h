#pragma once

#include <deque>

#include "engine/draw/Texture.h"
#include "framework/Prelude.h"

namespace nibbets {

// What is done to whole pictures: making them smaller, and filling parts of them.
class TextureExtension {
 public:
  struct Point {
    std::int16_t x = 0, y = 0;
    Point(int x, int y) : x(static_cast<std::int16_t>(x)), y(static_cast<std::int16_t>(y)) {}
    bool operator==(const Point&) const = default;
  };

  // Returns a new picture of that size and leaves the old one as it is.
  static std::shared_ptr<Texture> ScaleTexture(const Texture& source, int targetWidth, int targetHeight);
  // Both scale on the graphics card; `ScaleGPU` changes the given texture.
  static std::shared_ptr<Texture> scaled(Texture& source, int width, int height, Filter filter);
  static void ScaleGPU(Texture& texture, int width, int height, Filter filter);

  // Fill a region around a point: the pixels of the same colour, all within a border, or all that are light enough. The caller
  // has to `apply` the texture afterwards.
  static void FloodFillArea(Texture& texture, int x, int y, Pixel fill);
  static void FloodFillBorder(Texture& texture, int x, int y, Pixel fill, Pixel border);
  // Returns a mask that is white where the texture was filled, and the corners of that region.
  static std::vector<Pixel> FloodFillBorderGrayScale(Texture& texture, int x, int y, Pixel fill, float greyScale, Point& lower, Point& upper);
};

}  // namespace nibbets
