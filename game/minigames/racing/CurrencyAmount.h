/*
 * Holds rewards as lists of a currency and an amount, one list for each place.
 */
#pragma once

#include "game/house/places/CurrencyItem.h"

namespace nibbets::PetsRacing {

struct CurrencyAmount {
  CurrencyItem currency;
  int amount = 0;

  static void describe(Type<CurrencyAmount>& type) { type.field("currency", &CurrencyAmount::currency).field("amount", &CurrencyAmount::amount); }
};

// The reward for one place on the podium.
struct CurrencyAmountList {
  // Amounts of 2 and 1 put three prizes in the row on the podium.
  std::vector<CurrencyAmount> currencies;

  static void describe(Type<CurrencyAmountList>& type) { type.field("currencies", &CurrencyAmountList::currencies); }
};

}  // namespace nibbets::PetsRacing
