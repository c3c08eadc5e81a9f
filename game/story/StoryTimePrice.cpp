/*
 * Parses a price text; both fields are written only after every check, so a bad text leaves no
 * currency and 0 units.
 */
#include "game/story/StoryTimePrice.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "game/house/purse/CurrencyManagerData.h"

namespace nibbets {

StoryTimePrice::StoryTimePrice(const std::string& value) {
  const auto fields = Split(value, '/');
  const auto units = fields.size() > 1 ? NumberText::tryParse<int>(fields[1]) : std::nullopt;
  const auto& currencies = CurrencyManagerData::Instance;
  // `units` is tested first: it proves that `fields[0]` exists.
  if (!units || !currencies || !currencies->ValueExists(fields[0])) {
    Log::error("StoryTimePrice - \"" + value + "\" is no price");
    return;
  }
  currency.name = fields[0];
  amount = *units;
}

}  // namespace nibbets
