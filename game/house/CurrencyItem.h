#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Names one of the game's currencies, wherever something costs or brings one.
struct CurrencyItem {
  std::string name;
  static void describe(Type<CurrencyItem>& type) { type.field("name", &CurrencyItem::name); }
};

}  // namespace nibbets
