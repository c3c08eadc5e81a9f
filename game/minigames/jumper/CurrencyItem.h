#pragma once

#include "game/minigames/jumper/PlatformItem.h"

namespace nibbets::JumperV3 {

// Currency on a leaf: a single coin, or several in a row on the leaves at the finish. It is paid at once.
class CurrencyItem : public PlatformItem {
 public:
  static constexpr const char* DEFAULT_CURRENCY_NAME = "star";
  static constexpr int finishAmount = 3;

  std::string currencyReward = DEFAULT_CURRENCY_NAME;
  int amount = 1;

  CurrencyItem() : PlatformItem(PlatformItemType::Currency) {}
  void Init(Ref<GridTile> gridTile) override;
  void SetCurrency(int coins, const std::string& currency);
  static void describe(Type<CurrencyItem>& type);

 private:
  bool Collect(bool playerActivated) override;
  std::string usualCurrency;
};

}  // namespace nibbets::JumperV3
