/*
 * Turns letters into white textures whose opacity holds the shape, by means of SDL_ttf. `get`
 * hands out one shared font for each size and weight, and `glyph` keeps what `make` returns. When
 * no font file can be opened, letters are blank and have no width, but the line measures still get
 * values derived from the pixel size.
 */
#include "engine/draw/Font.h"

#include <SDL2/SDL_ttf.h>

#include <cstring>
#include <filesystem>

#include "engine/core/Log.h"

namespace engine {
namespace {

// The files of Debian's font packages; the second one exists on nearly every machine.
std::string fontFile(bool bold) {
  const std::string weight = bold ? "Bold" : "Medium";
  for (auto& file : {"/usr/share/fonts/truetype/quicksand/Quicksand-" + weight + ".ttf",
                     std::string("/usr/share/fonts/truetype/dejavu/DejaVuSans") + (bold ? "-Bold" : "") + ".ttf"})
    if (std::filesystem::exists(file)) return file;
  Log::error("No font is installed: texts stay invisible. Install the package fonts-quicksand");
  return {};
}

}  // namespace

const Font& Font::get(int pixelSize, bool bold) {
  static auto* const fonts = new std::map<std::pair<int, bool>, std::unique_ptr<Font>>;  // fonts are kept as long as the process lives
  // Sizes below 4 count as 4, both here and in the constructor, so they share one font.
  auto& font = (*fonts)[{std::max(pixelSize, 4), bold}];
  if (!font) font.reset(new Font(std::max(pixelSize, 4), bold));
  return *font;
}

Font::Font(int pixelSize, bool bold) {
  static const bool ready = TTF_Init() == 0;
  // Both weights are searched for once, when the first font is made.
  static const std::string files[] = {fontFile(false), fontFile(true)};
  const auto& file = files[bold];
  auto* face = ready && !file.empty() ? TTF_OpenFont(file.c_str(), pixelSize) : nullptr;
  face_ = face;
  ascent_ = face ? static_cast<float>(TTF_FontAscent(face)) : static_cast<float>(pixelSize);
  lineHeight_ = face ? static_cast<float>(TTF_FontLineSkip(face)) : static_cast<float>(pixelSize) * 1.2f;
}

Font::~Font() {
  if (face_) TTF_CloseFont(static_cast<TTF_Font*>(face_));
}

const Glyph& Font::glyph(char32_t letter) const {
  const auto known = glyphs_.find(letter);
  // Blank and failed letters are kept as well, so they are not tried again. A map does not move
  // its entries, so earlier references stay valid.
  return known != glyphs_.end() ? known->second : glyphs_.emplace(letter, make(letter)).first->second;
}

Glyph Font::make(char32_t letter) const {
  auto* face = static_cast<TTF_Font*>(face_);
  Glyph glyph;
  int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
  if (!face || TTF_GlyphMetrics32(face, letter, &left, &right, &bottom, &top, &advance) != 0) return glyph;
  glyph.advance = static_cast<float>(advance);
  // A space, for example, has no picture but still moves the pen.
  if (right <= left || top <= bottom) return glyph;
  SDL_Surface* surface = TTF_RenderGlyph32_Blended(face, letter, {255, 255, 255, 255});
  if (!surface) return glyph;
  // The picture is a whole line high, with the letter on its base line.
  glyph.picture = std::make_shared<Texture>(surface->w, surface->h);
  std::vector<Pixel> pixels(static_cast<std::size_t>(surface->w) * surface->h);
  for (int y = 0; y < surface->h; ++y)
    for (int x = 0; x < surface->w; ++x) {
      std::uint32_t value = 0;
      // Rows are `pitch` bytes apart, which can be more than four bytes for each pixel.
      std::memcpy(&value, static_cast<const char*>(surface->pixels) + y * surface->pitch + x * 4, 4);
      // SDL counts rows from the top, the texture from the bottom: in a picture 20 high, row 0
      // becomes row 19. The opacity is in the top eight bits.
      pixels[static_cast<std::size_t>(surface->h - 1 - y) * surface->w + x] = Pixel(255, 255, 255, value >> 24);
    }
  glyph.picture->fill(std::move(pixels));
  // An ascent of 15 and a height of 20 give -5: the picture starts five pixels below the base
  // line.
  glyph.offset = {static_cast<float>(std::min(left, 0)), ascent_ - static_cast<float>(surface->h)};
  SDL_FreeSurface(surface);
  return glyph;
}

}  // namespace engine
