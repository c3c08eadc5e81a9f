/*
 * Resizes textures and fills connected regions with a colour. The three public fills share
 * `FloodFill` and differ in what they pass to it: a test for points to paint, a test for
 * neighbours to queue, and a function that paints. Painting a point must make the first test fail
 * for it, or the fill would not end. Each fill ensures this in its own way, by colour, by a list
 * of visited points or by a mask.
 */
#include "game/creative/TextureExtension.h"

#include <algorithm>

#include "engine/draw/RenderTexture.h"

namespace nibbets {
namespace {

using Point = TextureExtension::Point;

// Has to be larger than any coordinate that is filled, or the bounds would keep this start value.
constexpr int kFarAway = 10000;

// Fills a region row by row: goes from each point to both sides, and queues the points above and below for later.
template <class Fills, class Spreads, class Fill>
void FloodFill(const Texture& texture, Point start, Fills fills, Spreads spreads, Fill fill) {
  // A start outside the texture fills nothing.
  if (start.x < 0 || start.y < 0 || start.x >= texture.width() || start.y >= texture.height()) return;
  std::deque<Point> open{start};
  while (!open.empty()) {
    const auto point = open.front();
    open.pop_front();
    // A point can be queued more than once, for instance from the row above and the row below, and
    // may be painted by the time its turn comes.
    if (!fills(point.x, point.y)) continue;
    const auto step = [&](int x) {
      if (!fills(x, point.y)) return false;
      fill(x, point.y);
      for (const int y : {point.y + 1, point.y - 1})
        if (y >= 0 && y < texture.height() && spreads(x, y)) open.emplace_back(x, y);
      return true;
    };
    for (int x = point.x; x < texture.width() && step(x);) ++x;
    // Starts one to the left, because the pass to the right has painted `point.x` and the test
    // would stop there at once.
    for (int x = point.x - 1; x >= 0 && step(x);) --x;
  }
}

// The weights add up to 1, so the result runs from 0 for black to 1 for white. Alpha is ignored.
float Grey(Pixel pixel) { return (0.299f * pixel.r + 0.587f * pixel.g + 0.114f * pixel.b) / 255; }

}  // namespace

std::shared_ptr<Texture> TextureExtension::ScaleTexture(const Texture& source, int targetWidth, int targetHeight) {
  const auto target = std::make_shared<Texture>(targetWidth, targetHeight);
  std::vector<Pixel> pixels;
  pixels.reserve(static_cast<std::size_t>(target->width()) * target->height());
  const auto size = target->size();
  for (int y = 0; y < target->height(); ++y)
    for (int x = 0; x < target->width(); ++x)
      pixels.emplace_back(glm::round(source.sample(static_cast<float>(x) / size.x, static_cast<float>(y) / size.y) * 255.0f));
  target->setPixels(std::move(pixels));
  target->apply(true);
  return target;
}

std::shared_ptr<Texture> TextureExtension::scaled(Texture& source, int width, int height, Filter filter) {
  // The source keeps this filter afterwards.
  source.setFilter(filter);
  RenderTexture target(width, height);
  target.draw(source);
  return target.read();
}

void TextureExtension::ScaleGPU(Texture& texture, int width, int height, Filter filter) {
  // The scaled copy has to be made first, as it is drawn from the texture that is resized next.
  const auto result = scaled(texture, width, height, filter);
  texture.resize(width, height);
  texture.setPixels(result->pixels());
  texture.apply(true);
}

void TextureExtension::FloodFillArea(Texture& texture, int x, int y, Pixel fill) {
  const auto old = texture.pixel(x, y);
  // With equal colours a painted point would still look old, and the fill would go on forever.
  if (old == fill) return;
  const auto isOld = [&](int atX, int atY) { return texture.pixel(atX, atY) == old; };
  FloodFill(texture, {x, y}, isOld, isOld, [&](int atX, int atY) { texture.setPixel(atX, atY, fill); });
}

void TextureExtension::FloodFillBorder(Texture& texture, int x, int y, Pixel fill, Pixel border) {
  // Colour alone can't tell which points are done, since a painted point still differs from the
  // border unless both colours are equal.
  std::vector<bool> visited(texture.pixels().size());
  const auto place = [&](int atX, int atY) { return static_cast<std::size_t>(atY) * texture.width() + atX; };
  const auto isInside = [&](int atX, int atY) { return !visited[place(atX, atY)] && texture.pixel(atX, atY) != border; };
  FloodFill(texture, {x, y}, isInside, isInside, [&](int atX, int atY) {
    visited[place(atX, atY)] = true;
    texture.setPixel(atX, atY, fill);
  });
}

// Returns a mask of the texture's size, 255 in all channels where it was filled and 0 elsewhere.
// `lower` and `upper` are the outermost filled points, both included. If nothing is filled,
// `lower` stays greater than `upper`.
std::vector<Pixel> TextureExtension::FloodFillBorderGrayScale(Texture& texture, int x, int y, Pixel fill, float greyScale, Point& lower,
                                                              Point& upper) {
  std::vector<Pixel> mask(texture.pixels().size(), Pixel(0));
  lower = {kFarAway, kFarAway};
  upper = {-kFarAway, -kFarAway};
  const auto place = [&](int atX, int atY) { return static_cast<std::size_t>(atY) * texture.width() + atX; };
  const auto isNew = [&](int atX, int atY) { return mask[place(atX, atY)].a == 0; };
  // The two tests differ at the threshold. A point whose grey equals `greyScale` is painted when
  // it is the start or is reached along its row, but is not queued from the row above or below. At
  // 0.5, a grey of exactly 0.5 therefore doesn't carry the fill on to another row by itself.
  FloodFill(
      texture, {x, y}, [&](int atX, int atY) { return isNew(atX, atY) && Grey(texture.pixel(atX, atY)) >= greyScale; },
      [&](int atX, int atY) { return isNew(atX, atY) && Grey(texture.pixel(atX, atY)) > greyScale; },
      [&](int atX, int atY) {
        mask[place(atX, atY)] = Pixel(255);
        texture.setPixel(atX, atY, fill);
        lower = {std::min<int>(lower.x, atX), std::min<int>(lower.y, atY)};
        upper = {std::max<int>(upper.x, atX), std::max<int>(upper.y, atY)};
      });
  return mask;
}

}  // namespace nibbets
