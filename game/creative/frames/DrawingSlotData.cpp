/*
 * Turns the data of a frame into one line of text for the save and back, as in "12;0;False;True"
 * for drawing 12, format 0, not locked and open to the player.
 */
#include "game/creative/frames/DrawingSlotData.h"

#include "engine/text/TextTools.h"

namespace nibbets {
namespace {

using Element = SavedElement<std::shared_ptr<DrawingSlotData>>;

const char* Write(bool value) { return value ? "True" : "False"; }

// Accepts either word in any mix of cases; other text, such as "1" or nothing, gives none.
std::optional<bool> ReadBool(const std::string& text) {
  const auto word = TextTools::lower(text);
  if (word != "true" && word != "false") return std::nullopt;
  return word == "true";
}

}  // namespace

std::string Element::write(const std::shared_ptr<DrawingSlotData>& slot) {
  return std::to_string(slot->craftedItemID) + ";" + std::to_string(slot->templateType) + ";" + Write(slot->isLocked) + ";" +
         Write(slot->canBeInteractedByUser);
}

// One missing, extra or unreadable field rejects the whole entry. The order of the fields must
// match `write`.
std::optional<std::shared_ptr<DrawingSlotData>> Element::read(const std::string& text) {
  const auto fields = Split(text, ';');
  if (fields.size() != 4) return std::nullopt;
  const auto craftedItemID = NumberText::tryParse<int>(fields[0]), templateType = NumberText::tryParse<int>(fields[1]);
  const auto isLocked = ReadBool(fields[2]), canBeInteractedByUser = ReadBool(fields[3]);
  if (!craftedItemID || !templateType || !isLocked || !canBeInteractedByUser) return std::nullopt;
  return std::make_shared<DrawingSlotData>(DrawingSlotData{*craftedItemID, *templateType, *isLocked, *canBeInteractedByUser});
}

}  // namespace nibbets
