#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/RenderTexture.h"

namespace engine {

// Puts a draw list on a picture, in as few steps as the order allows.
class Painter {
 public:
  // `view` turns places in the world into -1…1 across the picture.
  static void paint(DrawList& list, const RenderTexture& target, const glm::mat4& view);
  static glm::mat4 unitView();                 // 0…1 in both directions
  static glm::mat4 pixelView(glm::vec2 size);  // pixels from the lower left corner
  static int lastDrawCalls();                  // of the last list
};

}  // namespace engine
