#pragma once

#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// Pixels on their way to the graphics card and back. There, colours are multiplied by their opacity, so that edges blend
// without rims, and blue comes first where the card takes that: the software renderer draws such pictures three times as
// fast as others.
class CardPixels {
 public:
  // For the texture that is bound.
  static void makeRoom(glm::ivec2 size, int levels = 1);
  static void send(glm::ivec2 size, const std::vector<Pixel>& pixels);
  // With its smaller versions, each half as large. Corner and size can be halved so often.
  static void sendPart(glm::ivec2 corner, glm::ivec2 size, const std::vector<Pixel>& pixels, int levels);
  // From the picture that is painted on.
  static std::vector<Pixel> read(glm::ivec2 corner, glm::ivec2 size);
};

}  // namespace engine
