#pragma once

#include <string>

#include "game/creative/ItemType.h"

namespace nibbets {

// Says what the player paints for. "3;1" is a page of a book for frame 3 of the house, "5RainyDay" a picture for that story, and
// an empty text a picture for any frame.
struct DrawingInstructions {
  std::string target;
  TemplateType drawingTemplate = TemplateType::Picture;

  explicit DrawingInstructions(const std::string& instructions);
};

}  // namespace nibbets
