#pragma once

#include <optional>
#include <string>

#include "game/creative/CraftedItemsManager.h"

namespace nibbets {

// Something that the player has made, and that a story asks for.
struct CraftedItemPrice {
  ItemType type = ItemType::Drawing;
  TemplateType drawingTemplate = TemplateType::Picture;
  bool consumed = false;  // it is gone after the story

  // "1" is a hat, "0|2|True" a drawing on canvas that is used up. None, and an error line, for anything else.
  static std::optional<CraftedItemPrice> Parse(const std::string& value);
  // The same for whoever only wants to know what to ask for: what cannot be read stands for a drawing.
  static CraftedItemPrice Guess(const std::string& value);

  // What the player could give: things that nobody uses or, if the story only borrows it, those that hang or are worn.
  CraftedItemsManager::Items Offers() const;
};

}  // namespace nibbets
