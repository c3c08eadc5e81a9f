#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

// Draws a draw list into a picture, in as few calls as the order allows.
class Painter {
 public:
  // `view` maps the world to -1…1 across the picture.
  static void paint(DrawList& list, const RenderTexture& target, const glm::mat4& view);
  static glm::mat4 unitView();                 // for coordinates of 0…1 in both directions
  static glm::mat4 pixelView(glm::vec2 size);  // for pixels from the lower left corner
  static int lastDrawCalls();                  // for the last list
};

}  // namespace engine
