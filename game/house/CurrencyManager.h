#pragma once

#include <map>

#include "game/house/CurrencyManagerData.h"

namespace nibbets {

// Holds what the player owns of each currency.
class CurrencyManager : public Component {
 public:
  static inline Single<CurrencyManager> Instance;
  static inline StaticEvent<std::string, int> OnCurrencyUpdated;  // with the new amount

  Ref<CurrencyManagerData> data;

  void SetCurrency(const std::string& currencyKey, int amount);
  int GetCurrencyAmount(const std::string& currencyKey) const;
  // How many rewards the player ever earned.
  void SetRewardCurrencyCollected(int amount);
  int GetRewardCurrencyCollected() const { return rewardCurrencyCollected; }

  void onCreated() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<CurrencyManager>& type);

 private:
  void LoadCurrencies();

  std::map<std::string, int> currentCurrencies;
  int rewardCurrencyCollected = 0;
};

}  // namespace nibbets
