#pragma once

#include "game/backbone/Registry.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

struct CurrencyRecipe {
  std::vector<CurrencyItem> inputCurrencies;
  int outputAmount = 0;

  static void describe(Type<CurrencyRecipe>& type) {
    type.field("inputCurrencies", &CurrencyRecipe::inputCurrencies).field("outputAmount", &CurrencyRecipe::outputAmount);
  }
};

// The pictures of a currency: the currency itself, its pulsing outline, and the empty slot.
struct CurrencyData {
  std::shared_ptr<Sprite> sprite, spriteBorder, spriteSlot;
  bool alwaysVisibleInInventory = false;
  CurrencyRecipe recipe;

  static void describe(Type<CurrencyData>& type);
};

// The table of all currencies.
class CurrencyManagerData : public Registry<CurrencyManagerData, CurrencyData> {
 public:
  static constexpr const char* TooMany = "There can only be one table of currencies";

  std::vector<Row> currencyDict;

  std::vector<Row>& Rows() { return currencyDict; }
  static const CurrencyData* GetValue(const std::string& key) {  // null when no row has the key
    const auto* row = Find(key);
    return row ? &row->Value : nullptr;
  }
  static bool ValueExists(const std::string& key) { return Find(key); }

  static void describe(Type<CurrencyManagerData>& type) { type.field("currencyDict", &CurrencyManagerData::currencyDict); }
};

}  // namespace nibbets
