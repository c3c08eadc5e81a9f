#pragma once

#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// Some units of a currency: what a story costs, or what lies on the floor after it.
class StoryTimePrice {
 public:
  StoryTimePrice() = default;
  // Reads a text like "reward/3". A text without a currency or a number makes the story free of charge, and is logged.
  explicit StoryTimePrice(const std::string& value);

  CurrencyItem currency;
  int amount = 0;

  static void describe(Type<StoryTimePrice>& type) { type.field("currency", &StoryTimePrice::currency).field("amount", &StoryTimePrice::amount); }
};

}  // namespace nibbets
