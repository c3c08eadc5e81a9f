#pragma once

#include "game/backbone/saving/SaveDataContainer.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// What is kept of one picture frame of the house.
struct DrawingSlotData {
  static constexpr int EMPTY = -1;

  int craftedItemID = EMPTY;  // the drawing that hangs in it
  int templateType = static_cast<int>(TemplateType::Picture);
  bool isLocked = true;               // it takes no drawing, and shows nothing while it is empty
  bool canBeInteractedByUser = true;  // else only stories hang something there

  std::shared_ptr<DrawingSlotData> Clone() const { return std::make_shared<DrawingSlotData>(*this); }
};

// "5;1;False;True": drawing 5, which is one for a book, in a frame that is open to the player.
template <>
struct SavedElement<std::shared_ptr<DrawingSlotData>> {
  static std::string write(const std::shared_ptr<DrawingSlotData>& slot);
  static std::optional<std::shared_ptr<DrawingSlotData>> read(const std::string& text);
};

}  // namespace nibbets
