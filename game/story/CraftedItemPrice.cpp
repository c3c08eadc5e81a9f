/*
 * Turns the text of a story's price into a type, a template and a consumed flag, strictly in
 * `Parse` and leniently in `Guess`, and lets `Offers` find the player's items that match it.
 */
#include "game/story/CraftedItemPrice.h"

#include "engine/core/Log.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/SplitText.h"

namespace nibbets {

std::optional<CraftedItemPrice> CraftedItemPrice::Parse(const std::string& value) {
  const auto fields = Split(value, '|');
  const auto type = engine::NumberText::tryParse<int>(fields[0]);
  // One field is enough; the template and the flag then keep their defaults. Two fields, or a flag
  // such as "yes", fall through to the error.
  if (type && fields.size() == 1) return CraftedItemPrice{static_cast<ItemType>(*type)};
  if (type && fields.size() == 3) {
    const auto drawingTemplate = engine::NumberText::tryParse<int>(fields[1]);
    const auto consumed = engine::TextTools::lower(fields[2]);
    if (drawingTemplate && (consumed == "true" || consumed == "false"))
      return CraftedItemPrice{static_cast<ItemType>(*type), static_cast<TemplateType>(*drawingTemplate), consumed == "true"};
  }
  engine::Log::error("CraftedItemPrice - \"" + value + "\" is no price");
  return std::nullopt;
}

CraftedItemPrice CraftedItemPrice::Guess(const std::string& value) {
  const auto fields = Split(value, '|');
  const auto number = [&](std::size_t i) { return i < fields.size() ? engine::NumberText::tryParse<int>(fields[i]).value_or(0) : 0; };
  return {static_cast<ItemType>(number(0)), static_cast<TemplateType>(number(1)), fields.size() > 2 && engine::TextTools::lower(fields[2]) == "true"};
}

CraftedItemsManager::Items CraftedItemPrice::Offers() const {
  const auto& items = CraftedItemsManager::Instance;
  if (!items) return {};
  auto offers = items->GetAllFreeCraftedItems(type, drawingTemplate);
  if (!offers.empty() || consumed) return offers;
  offers = items->GetAllCraftedItemsOfType(type);
  // The second list was asked for by type alone, so drawings with another template have to go.
  // Items that are no drawings fail the cast and stay.
  std::erase_if(offers, [this](auto& item) {
    const auto drawing = std::dynamic_pointer_cast<CraftedDrawing>(item);
    return drawing && drawing->drawingTemplate != drawingTemplate;
  });
  return offers;
}

}  // namespace nibbets
