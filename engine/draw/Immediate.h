#pragma once

#include "engine/draw/RichText.h"

namespace engine {

// Draws without objects, for testers' tools: over everything else, and for the present frame only.
class Immediate {
 public:
  // A text in a rectangle whose y counts from the top of the screen, in pixels.
  static void label(Rect rect, const std::string& text, const TextStyle& style = {});
  // Four corners in pixels from the lower left; for routines that wait for the end of the frame.
  static void quad(const glm::vec2 (&corners)[4], glm::vec4 colour, const Material* material = nullptr);
  static void rect(Rect rect, glm::vec4 colour);

  static DrawList& list();
};

}  // namespace engine
