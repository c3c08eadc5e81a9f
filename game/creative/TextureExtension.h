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

  // A new picture of that size; the old one stays as it is.
  static std::shared_ptr<Texture> ScaleTexture(const Texture& source, int targetWidth, int targetHeight);
  // The same on the graphics card, and in place.
  static std::shared_ptr<Texture> scaled(Texture& source, int width, int height, Filter filter);
  static void ScaleGPU(Texture& texture, int width, int height, Filter filter);

  // Fill from a point on: whatever has its colour, whatever a border encloses, whatever is light enough. Who has them drawn
  // applies the picture.
  static void FloodFillArea(Texture& texture, int x, int y, Pixel fill);
  static void FloodFillBorder(Texture& texture, int x, int y, Pixel fill, Pixel border);
  // Gives a mask that is white where it was filled, and the corners of that region.
  static std::vector<Pixel> FloodFillBorderGrayScale(Texture& texture, int x, int y, Pixel fill, float greyScale, Point& lower, Point& upper);
};

}  // namespace nibbets
