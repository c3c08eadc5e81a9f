#pragma once

#include <string>

#include "game/creative/ItemType.h"

namespace nibbets {

// Describes a thing that the player owns, or the thing that a slot asks for.
struct InventoryItemData {
  std::string key;  // of the currency, or of the drawing or hat
  ItemType itemType = ItemType::Currency;
  TemplateType drawingTemplate = TemplateType::Picture;

  // All hats are equal, and so are all drawings on the same kind of paper. Currencies are compared by key.
  bool Equals(const InventoryItemData& other) const {
    if (itemType != other.itemType) return false;
    if (itemType == ItemType::Drawing) return drawingTemplate == other.drawingTemplate;
    return itemType == ItemType::Hat || key == other.key;
  }
};

}  // namespace nibbets
