/*
 * Stores the currencies as keyed rows, which the registry base reaches through Rows.
 */
#pragma once

#include "game/backbone/Registry.h"

namespace nibbets {

// How a currency looks.
struct CurrencyData {
  static void describe(Type<CurrencyData>&) {}
};

// The table of all currencies.
class CurrencyManagerData : public Registry<CurrencyManagerData, CurrencyData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple currency managers!";
  // CurrencyManager loads saved amounts by walking these rows, so an amount saved under another
  // key is not read back.
  std::vector<Row> currencyDict;
  std::vector<Row>& Rows() { return currencyDict; }
  bool ValueExists(const std::string& key) const { return Find(key); }

  static void describe(Type<CurrencyManagerData>& type) {
    type.field("currencyDict", &CurrencyManagerData::currencyDict);
  }
};

}  // namespace nibbets
