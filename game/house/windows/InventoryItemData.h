#pragma once

#include <string>

#include "game/creative/ItemType.h"

namespace nibbets {

// A thing in the player's bag, or what a place asks for.
struct InventoryItemData {
  std::string key;  // of the currency, or of the drawing or hat
  ItemType itemType = ItemType::Currency;
  TemplateType drawingTemplate = TemplateType::Picture;

  // Any drawing on the same kind of paper will do, any hat, but only this currency.
  bool Equals(const InventoryItemData& other) const {
    if (itemType != other.itemType) return false;
    if (itemType == ItemType::Drawing) return drawingTemplate == other.drawingTemplate;
    return itemType == ItemType::Hat || key == other.key;
  }
};

}  // namespace nibbets
