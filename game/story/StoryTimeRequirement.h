#pragma once

#include "game/house/places/CurrencyItem.h"

namespace nibbets {

enum class StoryTimeRequirementType { Animal = 0, StoryTime = 1, TimeOut = 2, Item = 3 };

// What must be the case before a story can be opened: "3cat" is the cat as a kid, "3any" any kid; another story's key;
// seconds to wait; the tag of a thing in the house.
struct StoryTimeRequirement {
  StoryTimeRequirementType type = StoryTimeRequirementType::Animal;
  std::string value;

  bool operator==(const StoryTimeRequirement&) const = default;
  static void describe(Type<StoryTimeRequirement>& type) {
    type.field("type", &StoryTimeRequirement::type).field("value", &StoryTimeRequirement::value);
  }
};

enum class StoryTimePriceRequirementType { Currency = 0, CraftedItem = 1, Ad = 2 };

// What a story costs: "reward/2" two units of a currency; "1" a hat; "0|2|True" a drawing on canvas, which is used up.
struct StoryTimePriceRequirement {
  StoryTimePriceRequirementType type = StoryTimePriceRequirementType::Currency;
  std::string value;

  static void describe(Type<StoryTimePriceRequirement>& type) {
    type.field("type", &StoryTimePriceRequirement::type).field("value", &StoryTimePriceRequirement::value);
  }
};

}  // namespace nibbets
