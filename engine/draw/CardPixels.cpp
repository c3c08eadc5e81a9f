/*
 * Moves pixels between memory and the graphics card. Colours are sent multiplied by their alpha,
 * with blue first if a test, made once, finds that the card can paint such textures. `forCard`
 * converts on the way in, and `divided` undoes the multiplication on the way out. Sending writes
 * to the texture bound at that moment and reading takes from the bound framebuffer, so callers
 * must bind first.
 */
#include "engine/draw/CardPixels.h"

#include <algorithm>

#include "engine/draw/Gl.h"

namespace engine {
namespace {

constexpr unsigned kBlueFirst = 0x80E1;  // the card's format with blue before green and red, an extension that nearly every card has

void reserve(bool blueFirst, glm::ivec2 size, int level, const Pixel* pixels) {
  const unsigned order = blueFirst ? kBlueFirst : GL_RGBA;
  glTexImage2D(GL_TEXTURE_2D, level, blueFirst ? kBlueFirst : GL_RGBA8, size.x, size.y, 0, order, GL_UNSIGNED_BYTE, pixels);
}

// Whether the card accepts textures with blue first, and can also paint into them.
bool canPaintBlueFirst() {
  // The old bindings are put back at the end because the test runs inside the first call that
  // sends or makes room, when the caller has already bound the texture to be filled.
  int texture = 0, frame = 0;
  glGetIntegerv(GL_TEXTURE_BINDING_2D, &texture);
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &frame);
  unsigned tried = 0, painted = 0;
  glGenTextures(1, &tried);
  glBindTexture(GL_TEXTURE_2D, tried);
  reserve(true, {1, 1}, 0, nullptr);
  glGenFramebuffers(1, &painted);
  glBindFramebuffer(GL_FRAMEBUFFER, painted);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, tried, 0);
  const bool isComplete = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
  const bool isTaken = glGetError() == GL_NO_ERROR;
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(frame));
  glBindTexture(GL_TEXTURE_2D, static_cast<unsigned>(texture));
  glDeleteFramebuffers(1, &painted);
  glDeleteTextures(1, &tried);
  return isTaken && isComplete;
}

bool isBlueFirst() {
  static const bool blueFirst = canPaintBlueFirst();
  return blueFirst;
}

std::vector<Pixel> forCard(const std::vector<Pixel>& pixels) {
  const bool blueFirst = isBlueFirst();
  std::vector<Pixel> result(pixels.size());
  std::transform(pixels.begin(), pixels.end(), result.begin(), [blueFirst](Pixel p) {
    // Adding 127 rounds to the nearest value: 200 at alpha 128 gives 25727 / 255 = 100.
    const auto part = [&](int c) { return static_cast<std::uint8_t>((c * p.a + 127) / 255); };
    return blueFirst ? Pixel(part(p.b), part(p.g), part(p.r), p.a) : Pixel(part(p.r), part(p.g), part(p.b), p.a);
  });
  return result;
}

// A picture of half the size: each pixel is the mean of four.
std::vector<Pixel> halved(const std::vector<Pixel>& pixels, glm::ivec2 size) {
  std::vector<Pixel> result(static_cast<std::size_t>(size.x) * size.y);
  const auto width = static_cast<std::size_t>(size.x) * 2;
  for (std::size_t i = 0; i < result.size(); ++i) {
    // `size` is that of the result. If it is 4 wide, i = 5 means row 1, column 1, and its block
    // starts at 2 * 8 + 2 = 18. The sum needs ints, since four bytes can reach 1020.
    const auto* first = &pixels[i / size.x * 2 * width + i % size.x * 2];
    result[i] = (glm::ivec4(first[0]) + glm::ivec4(first[1]) + glm::ivec4(first[width]) + glm::ivec4(first[width + 1]) + 2) / 4;
  }
  return result;
}

Pixel divided(Pixel p) {
  if (p.a == 0) return {0, 0, 0, 0};
  // Rounding can lose a little: 200 at alpha 128 was sent as 100 and comes back as 199. The limit
  // of 255 catches colours greater than their alpha.
  const auto part = [&](int c) { return static_cast<std::uint8_t>(std::min(255, (c * 255 + p.a / 2) / p.a)); };
  return {part(p.r), part(p.g), part(p.b), p.a};
}

}  // namespace

void CardPixels::makeRoom(glm::ivec2 size, int levels) {
  // Without pixels the contents stay undefined until something is sent. A size of 2048 with three
  // levels reserves 2048, 1024 and 512.
  for (int level = 0; level < levels; ++level) reserve(isBlueFirst(), glm::max(size >> level, 1), level, nullptr);
}

void CardPixels::send(glm::ivec2 size, const std::vector<Pixel>& pixels) { reserve(isBlueFirst(), size, 0, forCard(pixels).data()); }

void CardPixels::sendPart(glm::ivec2 corner, glm::ivec2 size, const std::vector<Pixel>& pixels, int levels) {
  auto sent = forCard(pixels);
  for (int level = 0; level < levels; ++level) {
    if (level > 0) {
      // Corner and size must be divisible by 2^(levels - 1), so by 4 for three levels; otherwise
      // the smaller versions lose pixels or shift against the large one.
      size /= 2;
      sent = halved(sent, size);
    }
    const auto at = corner >> level;
    glTexSubImage2D(GL_TEXTURE_2D, level, at.x, at.y, size.x, size.y, isBlueFirst() ? kBlueFirst : GL_RGBA, GL_UNSIGNED_BYTE, sent.data());
  }
}

std::vector<Pixel> CardPixels::read(glm::ivec2 corner, glm::ivec2 size) {
  std::vector<Pixel> pixels(static_cast<std::size_t>(size.x) * size.y);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(corner.x, corner.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  std::ranges::transform(pixels, pixels.begin(), divided);
  return pixels;
}

}  // namespace engine
