/*
 * Reads pictures into pixels, lets them be changed, and sends them to the graphics card when they
 * are drawn. The pixels of an SVG with a known size stay pending in `painting_` until readable()
 * fetches them, so code that touches `pixels_` must call readable() first or discard the painting.
 * onGpu() chooses between a finer copy, a place in a shared texture and a texture of its own. That
 * choice rests on `changeable_`, while `outdated_` tells whether the picture's own texture must be
 * sent again.
 */
#include "engine/draw/Texture.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cstring>
#include <regex>

#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/CardPixels.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Window.h"

namespace engine {
namespace {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Logs elements that the SVG reader would leave out silently.
void complainOfLostParts(const std::string& file, const std::string& svg) {
  for (std::string element : {"use", "text", "clipPath", "mask"}) {
    const auto at = svg.find("<" + element);
    // The character after the name must end it, so "<user" does not count as "<use".
    if (at != std::string::npos && std::string(" >/\n").find(svg[at + element.size() + 1]) != std::string::npos)
      Log::error(file + ": <" + element + "> is not drawn; use plain shapes and paths");
  }
}

// A texture that is created without pixels, since the loader supplies them at once.
struct LoadedTexture : Texture {
  // Opens the protected constructor to std::make_shared. Whoever creates one must call fill() or
  // set `painting_` before the pixels are read.
  LoadedTexture(int width, int height) : Texture(NoPixels(), width, height) {}
};

// Touches each pixel only once, since pictures as large as a room take long to copy.
std::vector<Pixel> pixelsOf(Surface& surface) {
  // Pixels are copied as they lie in memory, so other formats are converted first. The caller's
  // surface is replaced; if the conversion fails it becomes null and the result is empty.
  if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
  std::vector<Pixel> pixels;
  if (!surface) return pixels;
  const int width = surface->w, height = surface->h;
  pixels.reserve(static_cast<std::size_t>(width) * height);
  // SDL stores the top row first, a texture the bottom one, so rows are taken from the last to the
  // first.
  for (int y = height - 1; y >= 0; --y) {
    // `pitch` is the length of a row in bytes, which may include padding beyond the width.
    const auto* row =
        reinterpret_cast<const Pixel*>(static_cast<const std::uint8_t*>(surface->pixels) + static_cast<std::size_t>(y) * surface->pitch);
    pixels.insert(pixels.end(), row, row + width);
  }
  return pixels;
}

std::shared_ptr<Texture> decode(const std::string& data) {
  // The final 1 makes SDL_image close the stream.
  Surface surface(IMG_Load_RW(SDL_RWFromConstMem(data.data(), static_cast<int>(data.size())), 1));
  auto pixels = pixelsOf(surface);
  if (pixels.empty()) return nullptr;
  auto texture = std::make_shared<LoadedTexture>(surface->w, surface->h);
  texture->fill(std::move(pixels));
  return texture;
}

std::vector<Pixel> paint(const std::string& file, const std::string& svg, glm::ivec2 size) {
  auto* stream = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
  Surface surface(IMG_LoadSizedSVG_RW(stream, size.x, size.y));
  // The sized SVG loader leaves the stream open, so it is closed here.
  SDL_RWclose(stream);
  auto pixels = pixelsOf(surface);
  // The loader keeps the proportions of the drawing, so the result may differ from the wanted
  // size. A transparent picture then stands in, because the texture's size is already fixed and
  // its pixel count must match.
  if (pixels.empty() || surface->w != size.x || surface->h != size.y) {
    Log::error(file + ": cannot be painted " + std::to_string(size.x) + " pixels wide and " + std::to_string(size.y) + " high");
    pixels.assign(static_cast<std::size_t>(size.x) * size.y, Pixel(0));
  }
  return pixels;
}

// Returns (0, 0) for a file that does not give its size in pixels.
glm::ivec2 sizeOfSvg(const std::string& svg) {
  // Accepts whole numbers from 1 to 99999 without a unit, width before height. width="64"
  // height="32" gives (64, 32); "64px" or "100%" gives (0, 0).
  static const std::regex root(R"re(<svg\b[^>]*\bwidth="([1-9]\d{0,4})"[^>]*\bheight="([1-9]\d{0,4})")re");
  std::smatch found;
  const auto begin = svg.find("<svg");
  if (begin == std::string::npos) return {0, 0};
  const auto tag = svg.substr(begin, svg.find('>', begin) + 1 - begin);
  return std::regex_search(tag, found, root) ? glm::ivec2(std::stoi(found[1]), std::stoi(found[2])) : glm::ivec2(0);
}

}  // namespace

// Sizes below 1 are raised to 1. `pixels_` is declared after the sizes, so it already uses the
// raised values.
Texture::Texture(int width, int height, Pixel fill)
    : width_(std::max(width, 1)), height_(std::max(height, 1)), pixels_(static_cast<std::size_t>(width_) * height_, fill) {}

Texture::Texture(NoPixels, int width, int height) : width_(width), height_(height) {}

Texture::~Texture() {
  if (own_) glDeleteTextures(1, &own_);
}

std::shared_ptr<Texture> Texture::load(const std::string& file) {
  try {
    const auto data = Content::readText(file);
    const bool isSvg = file.ends_with(".svg");
    if (isSvg) complainOfLostParts(file, data);
    const auto size = isSvg ? sizeOfSvg(data) : glm::ivec2(0);
    // Only an SVG with a known size can wait for its painting, because width() and height() must
    // be right at once. Everything else is decoded now.
    auto texture = size.x > 0 ? fromSvg(file, data, size) : decode(data);
    if (!texture) {
      Log::error(file + ": cannot be read as a picture: " + IMG_GetError());
      return nullptr;
    }
    // "rooms/bed.svg" gets the name "bed".
    texture->name = file.substr(file.rfind('/') + 1);
    texture->name.resize(texture->name.rfind('.'));
    return texture;
  } catch (const std::exception& error) {
    Log::error(file + ": " + error.what());
    return nullptr;
  }
}

std::shared_ptr<Texture> Texture::fromSvg(const std::string& file, const std::string& svg, glm::ivec2 size) {
  auto texture = std::make_shared<LoadedTexture>(size.x, size.y);
  // The text is copied into the task, since it may run after load() has returned.
  texture->painting_.emplace([file, svg, size] { return paint(file, svg, size); });
  return texture;
}

void Texture::addDetail(const std::string& file, int times) {
  if (!file.ends_with(".svg")) return Log::error(file + ": only SVG pictures can be drawn more finely");
  // The finer picture is a second texture: 100 by 50 pixels with `times` 2 are painted at 200 by
  // 100, while this one keeps its size.
  detailed_ = fromSvg(file, Content::readText(file), {width_ * times, height_ * times});
}

void Texture::prepare() const {
  const auto& seen = detailed_ ? *detailed_ : *this;
  if (seen.painting_) seen.painting_->soon();
}

std::shared_ptr<Texture> Texture::fromPng(const std::string& data) {
  auto texture = decode(data);
  if (!texture) Log::error(std::string("A picture cannot be read: ") + IMG_GetError());
  return texture;
}

std::string Texture::toPng() const {
  // readable() must run first: it fills `pixels_`, which the loop reads directly. The loop turns
  // the rows over, as PNG starts at the top.
  std::vector<Pixel> rows(readable().size());
  for (int y = 0; y < height_; ++y)
    std::copy_n(pixels_.begin() + static_cast<std::ptrdiff_t>(y) * width_, width_,
                rows.begin() + static_cast<std::ptrdiff_t>(height_ - 1 - y) * width_);
  // The surface borrows `rows` without copying, so `rows` must outlive it.
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(rows.data(), width_, height_, 32, width_ * 4, SDL_PIXELFORMAT_RGBA32));
  // The stream cannot grow, so the buffer holds the uncompressed pixels plus a reserve for each
  // row and the headers. It is cut to the written length afterwards.
  std::string data(rows.size() * 4 + 4096 + static_cast<std::size_t>(height_) * 16, '\0');
  auto* stream = SDL_RWFromMem(data.data(), static_cast<int>(data.size()));
  if (!surface || IMG_SavePNG_RW(surface.get(), stream, 0) != 0) {
    SDL_RWclose(stream);
    throw std::runtime_error(std::string("a picture cannot be written as PNG: ") + IMG_GetError());
  }
  data.resize(static_cast<std::size_t>(SDL_RWtell(stream)));
  SDL_RWclose(stream);
  return data;
}

// Takes over the painted pixels on the first call and ends the painting. Pixels that were dropped
// cannot come back, hence the exception.
const std::vector<Pixel>& Texture::readable() const {
  if (painting_) {
    pixels_ = std::move(painting_->get());
    painting_.reset();
  }
  if (pixels_.empty()) throw std::logic_error("the pixels of \"" + name + "\" were dropped");
  return pixels_;
}

void Texture::changed() {
  // Keeps the picture out of shared textures and stops onGpu() from drawing the finer copy, which
  // would not show the change.
  changeable_ = true;
  outdated_ = true;
}

void Texture::setFilter(Filter filter) {
  filter_ = filter;
  changed();
}

Pixel Texture::pixel(int x, int y) const {
  // Places outside give the nearest edge pixel: pixel(-1, 0) equals pixel(0, 0).
  return readable()[static_cast<std::size_t>(std::clamp(y, 0, height_ - 1)) * width_ + std::clamp(x, 0, width_ - 1)];
}

void Texture::setPixel(int x, int y, Pixel pixel) {
  // Called before the range check, so dropped pixels throw even for a place outside, and a pending
  // painting cannot overwrite the new pixel later.
  readable();
  if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
  pixels_[static_cast<std::size_t>(y) * width_ + x] = pixel;
  // Leaves `outdated_` alone: a texture already sent is renewed only after apply(), so many single
  // changes cost one transfer.
  changeable_ = true;
}

const std::vector<Pixel>& Texture::pixels() const { return readable(); }

void Texture::fill(std::vector<Pixel> pixels) {
  setPixels(std::move(pixels));
  // Must follow setPixels(), which marks the picture as changeable.
  changeable_ = false;
}

void Texture::setPixels(std::vector<Pixel> pixels) {
  if (pixels.size() != static_cast<std::size_t>(width_) * height_) throw std::invalid_argument("the wrong number of pixels");
  // A painting still pending would replace the new pixels at the next read.
  painting_.reset();
  pixels_ = std::move(pixels);
  changed();
}

// Parts beyond the edge repeat the edge pixels, whereas the matching setPixels() skips them.
std::vector<Pixel> Texture::pixels(int x, int y, int width, int height) const {
  std::vector<Pixel> part;
  part.reserve(static_cast<std::size_t>(width) * height);
  for (int row = y; row < y + height; ++row)
    for (int column = x; column < x + width; ++column) part.push_back(pixel(column, row));
  return part;
}

void Texture::setPixels(int x, int y, int width, int height, const std::vector<Pixel>& pixels) {
  if (pixels.size() != static_cast<std::size_t>(width) * height) throw std::invalid_argument("the wrong number of pixels");
  for (int row = 0; row < height; ++row)
    for (int column = 0; column < width; ++column) setPixel(x + column, y + row, pixels[static_cast<std::size_t>(row) * width + column]);
}

glm::vec4 Texture::sample(float u, float v) const {
  const float x = u * static_cast<float>(width_), y = v * static_cast<float>(height_);
  const float left = std::floor(x), bottom = std::floor(y);
  const auto at = [&](int column, int row) {
    if (wrap_ == Wrap::Repeat) {
      // The remainder of a negative number is negative in C++, so the width is added: with width
      // 4, column -1 becomes 3.
      column = ((column % width_) + width_) % width_;
      row = ((row % height_) + height_) % height_;
    }
    return glm::vec4(pixel(column, row)) / 255.0f;
  };
  const int c = static_cast<int>(left), r = static_cast<int>(bottom);
  // The fractions of x and y are the weights. At width 4, u = 0.25 gives x = 1 and exactly column
  // 1; u = 0.375 gives 1.5 and the mean of columns 1 and 2.
  return glm::mix(glm::mix(at(c, r), at(c + 1, r), x - left), glm::mix(at(c, r + 1), at(c + 1, r + 1), x - left), y - bottom);
}

void Texture::resize(int width, int height) {
  width_ = std::max(width, 1);
  height_ = std::max(height, 1);
  painting_.reset();
  pixels_.assign(static_cast<std::size_t>(width_) * height_, Pixel(0));
  changed();
}

void Texture::apply(bool, bool dropPixels) {
  changed();
  if (!dropPixels) return;
  // Sends the pixels before they are dropped, since onGpu() reads them. Without a window nothing
  // is sent.
  if (Window::isOpen()) onGpu(true);
  painting_.reset();
  pixels_ = {};
}

GpuPicture Texture::ownPicture() const {
  // Only smooth, clamped pictures report their size; 0 tells the drawing code not to count on
  // smaller versions.
  const bool hasSmaller = filter_ == Filter::Linear && wrap_ == Wrap::Clamp;
  return {own_, {0, 0}, {1, 1}, isSolid_, hasSmaller ? size() : glm::vec2(0)};
}

// The order of the checks matters: the finer copy, then the shared texture, then the own texture
// if it is current, and only then a new transfer.
GpuPicture Texture::onGpu(bool alone) const {
  if (detailed_ && !changeable_) return detailed_->onGpu(alone);
  if (!alone && !changeable_ && !own_) {
    if (!shared_) {
      // Without a place in the atlas the picture falls through to a texture of its own.
      shared_ = Atlas::place({width_, height_});
      if (shared_) shared_->write(readable());
    }
    if (shared_) return shared_->picture();
  }
  if (own_ && !outdated_) return ownPicture();
  // Dropped pixels cannot be sent again, so the last sent texture stays in use; readable() would
  // throw here.
  if (!isReadable()) return ownPicture();
  if (!own_) glGenTextures(1, &own_);
  outdated_ = false;
  isSolid_ = std::ranges::all_of(readable(), [](const Pixel& pixel) { return pixel.a == 255; });
  glBindTexture(GL_TEXTURE_2D, own_);
  CardPixels::send({width_, height_}, readable());
  // Follows the transfer, as the smaller versions are computed from the pixels just sent. The
  // smooth filter below needs them for drawing the picture small.
  glGenerateMipmap(GL_TEXTURE_2D);
  const bool smooth = filter_ == Filter::Linear;
  const int wrap = wrap_ == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smooth ? GL_LINEAR_MIPMAP_NEAREST : GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  return ownPicture();
}

}  // namespace engine
