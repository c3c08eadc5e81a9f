#pragma once

#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// Sends pixels to the graphics card and reads them back. On the card, colours are multiplied by their opacity, so
// that edges blend without rims, and blue comes first where the card supports that: the software renderer draws such
// pictures three times as fast as others.
class CardPixels {
 public:
  // For the texture that is bound.
  static void makeRoom(glm::ivec2 size, int levels = 1);
  static void send(glm::ivec2 size, const std::vector<Pixel>& pixels);
  // Also sends the smaller versions, each half as large. Corner and size must be divisible by two for each of them.
  static void sendPart(glm::ivec2 corner, glm::ivec2 size, const std::vector<Pixel>& pixels, int levels);
  // Reads from the picture that is being painted.
  static std::vector<Pixel> read(glm::ivec2 corner, glm::ivec2 size);
};

}  // namespace engine
