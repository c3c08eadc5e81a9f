#pragma once

#include "game/backbone/saving/SaveDataContainer.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// What is saved of one picture frame of the house.
struct DrawingSlotData {
  static constexpr int EMPTY = -1;

  int craftedItemID = EMPTY;  // the drawing that hangs in it
  int templateType = static_cast<int>(TemplateType::Picture);
  bool isLocked = true;               // a locked frame takes no drawing, and is not seen while it is empty
  bool canBeInteractedByUser = true;  // if false, only stories hang up drawings here

  std::shared_ptr<DrawingSlotData> Clone() const { return std::make_shared<DrawingSlotData>(*this); }
};

// Saved as "5;1;False;True": drawing 5, which is a page of a book, in a frame that is open to the player.
template <>
struct SavedElement<std::shared_ptr<DrawingSlotData>> {
  static std::string write(const std::shared_ptr<DrawingSlotData>& slot);
  static std::optional<std::shared_ptr<DrawingSlotData>> read(const std::string& text);
};

}  // namespace nibbets
