#pragma once

#include <optional>
#include <string>

#include "game/creative/ItemType.h"

namespace nibbets {

// Something that the player has made, and that a story asks for.
struct CraftedItemPrice {
  ItemType type = ItemType::Drawing;
  TemplateType drawingTemplate = TemplateType::Picture;
  bool consumed = false;  // it is gone after the story

  // "1" is a hat, "0|2|True" a drawing on canvas that is used up. None, and an error line, for anything else.
  static std::optional<CraftedItemPrice> Parse(const std::string& value);
};

}  // namespace nibbets
