#include "game/story/CraftedItemPrice.h"

#include "engine/core/Log.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/SplitText.h"

namespace nibbets {

std::optional<CraftedItemPrice> CraftedItemPrice::Parse(const std::string& value) {
  const auto fields = Split(value, '|');
  const auto type = engine::NumberText::tryParse<int>(fields[0]);
  if (type && fields.size() == 1) return CraftedItemPrice{static_cast<ItemType>(*type)};
  if (type && fields.size() == 3) {
    const auto drawingTemplate = engine::NumberText::tryParse<int>(fields[1]);
    const auto consumed = engine::TextTools::lower(fields[2]);
    if (drawingTemplate && (consumed == "true" || consumed == "false"))
      return CraftedItemPrice{static_cast<ItemType>(*type), static_cast<TemplateType>(*drawingTemplate),
                              consumed == "true"};
  }
  engine::Log::error("CraftedItemPrice - \"" + value + "\" is no price");
  return std::nullopt;
}

}  // namespace nibbets
