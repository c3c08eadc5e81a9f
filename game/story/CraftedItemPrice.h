#pragma once

#include <optional>
#include <string>

#include "game/creative/CraftedItemsManager.h"

namespace nibbets {

// A drawing or a hat that a story costs: which kind, and whether the player gets it back.
struct CraftedItemPrice {
  ItemType type = ItemType::Drawing;
  TemplateType drawingTemplate = TemplateType::Picture;
  bool consumed = false;  // the player does not get it back after the story

  // "1" is a hat, "0|2|True" a drawing on canvas that is used up. Returns none for anything else, and logs an error.
  static std::optional<CraftedItemPrice> Parse(const std::string& value);
  // The same, but never fails: a part that cannot be read counts as 0, so that the price is a drawing. For showing prices.
  static CraftedItemPrice Guess(const std::string& value);

  // What the player could give: unused drawings or hats. If there are none and the player gets the item back, also drawings that
  // hang in the house and hats that are worn.
  CraftedItemsManager::Items Offers() const;
};

}  // namespace nibbets
