#pragma once

#include <string>

#include "game/creative/ItemType.h"

namespace nibbets {

// For what the player paints: "3;1" is a book's picture for the third place in the house, "5RainyDay" a picture for that story.
// Nothing at all is a picture for the house.
struct DrawingInstructions {
  std::string target;
  TemplateType drawingTemplate = TemplateType::Picture;

  explicit DrawingInstructions(const std::string& instructions);
};

}  // namespace nibbets
