#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Preparations.h"
#include "engine/types/Rect.h"

namespace engine {

class AtlasPlace;
using Pixel = glm::u8vec4;  // red, green, blue, opacity; not premultiplied

enum class Filter { Point, Linear };
enum class Wrap { Clamp, Repeat };

// A picture on the graphics card: a part of one of its textures.
struct GpuPicture {
  unsigned handle = 0;
  glm::vec2 origin{0};
  glm::vec2 scale{1};
  bool isSolid = false;  // no pixel is transparent
  glm::vec2 size{0};     // of the whole texture in pixels; 0 when the texture has no smaller versions for drawing it small
  glm::vec2 at(glm::vec2 uv) const { return origin + uv * scale; }
};

// A picture in memory that can be drawn and, unless its pixels were dropped, read and changed. Pixels are counted
// from the lower left corner, row by row.
class Texture {
 public:
  Texture(int width, int height, Pixel fill = {0, 0, 0, 0});
  virtual ~Texture();
  Texture(const Texture&) = delete;

  // Loads PNG and SVG files below content. Parts of an SVG file that cannot be drawn are logged. An SVG picture is
  // painted when its pixels are first needed.
  static std::vector<std::string> kinds() { return {".png", ".svg"}; }
  static std::shared_ptr<Texture> load(const std::string& file);

  // Draws a picture from an SVG file `times` as fine. Its size and the pixels that can be read stay the same.
  void addDetail(const std::string& file, int times);
  // Starts painting an SVG picture in the background, since it will be seen soon.
  void prepare() const;

  std::string name;
  int width() const { return width_; }
  int height() const { return height_; }
  glm::vec2 size() const { return {width_, height_}; }
  Filter filter() const { return filter_; }
  void setFilter(Filter filter);
  Wrap wrap() const { return wrap_; }

  bool isReadable() const { return painting_ || !pixels_.empty(); }
  // Reading and writing pixels throws once they have been dropped.
  Pixel pixel(int x, int y) const;
  void setPixel(int x, int y, Pixel pixel);
  const std::vector<Pixel>& pixels() const;
  void setPixels(std::vector<Pixel> pixels);
  // Like `setPixels`, for a picture that will not change again: it may share a texture with others.
  void fill(std::vector<Pixel> pixels);
  std::vector<Pixel> pixels(int x, int y, int width, int height) const;
  void setPixels(int x, int y, int width, int height, const std::vector<Pixel>& pixels);
  // Blends the four pixels around (u·width, v·height). A copy of the same size, sampled at x/width and y/height,
  // equals the picture.
  glm::vec4 sample(float u, float v) const;
  void resize(int width, int height);  // the new pixels are transparent

  // Shows changed pixels on the screen. `dropPixels` frees the memory; the picture can still be drawn.
  void apply(bool mipmaps = false, bool dropPixels = false);

  // Null, with a line in the log, for data that is no PNG file.
  static std::shared_ptr<Texture> fromPng(const std::string& data);
  std::string toPng() const;

  // For the drawing code. `alone`: as a texture of its own, for shaders that repeat the picture or need its edges.
  virtual GpuPicture onGpu(bool alone = false) const;

 protected:
  struct NoPixels {};
  Texture(NoPixels, int width, int height);

  int width_;
  int height_;

 private:
  void changed();
  GpuPicture ownPicture() const;
  const std::vector<Pixel>& readable() const;
  static std::shared_ptr<Texture> fromSvg(const std::string& file, const std::string& svg, glm::ivec2 size);

  mutable std::vector<Pixel> pixels_;
  mutable std::optional<Prepared<std::vector<Pixel>>> painting_;  // paints the pixels of an SVG picture when they are needed
  Filter filter_ = Filter::Linear;
  Wrap wrap_ = Wrap::Clamp;
  bool changeable_ = false;  // a changeable picture gets a texture of its own
  mutable bool outdated_ = true;
  mutable unsigned own_ = 0;
  mutable bool isSolid_ = false;
  mutable std::unique_ptr<AtlasPlace> shared_;
  std::shared_ptr<Texture> detailed_;  // is drawn in place of this picture until the pixels are changed
};

}  // namespace engine
