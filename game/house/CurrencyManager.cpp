/*
 * Keeps the amounts in memory and in SavedData in step. Loading fills the map from the rows of the
 * data table, and SetCurrency later writes both and tells the listeners.
 */
#include "game/house/CurrencyManager.h"

#include "framework/SavedData.h"

namespace nibbets {
namespace {
constexpr const char* RewardCurrencyCollectedString = "Reward_Currency_Collected";
}  // namespace

void CurrencyManager::describe(Type<CurrencyManager>& type) {
  type.field("data", &CurrencyManager::data).order(Hook::Created, -100);
}

void CurrencyManager::onCreated() {
  // An instance that cannot claim the place loads nothing and does not outlive its scene.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  LoadCurrencies();
}

void CurrencyManager::LoadCurrencies() {
  if (data)
    for (auto& row : data->currencyDict) {
      const int amount = currentCurrencies[row.Key] = SavedData::GetInt("Currency_" + row.Key);
      OnCurrencyUpdated(row.Key, amount);
    }
  rewardCurrencyCollected = SavedData::GetInt(RewardCurrencyCollectedString);
}

void CurrencyManager::SetCurrency(const std::string& currencyKey, int amount) {
  currentCurrencies[currencyKey] = amount;
  SavedData::SetInt("Currency_" + currencyKey, amount);
  // Comes last, so that a listener asking GetCurrencyAmount already gets the new amount.
  OnCurrencyUpdated(currencyKey, amount);
}

// An unknown key counts as 0 and is not added to the map.
int CurrencyManager::GetCurrencyAmount(const std::string& currencyKey) const {
  const auto found = currentCurrencies.find(currencyKey);
  return found == currentCurrencies.end() ? 0 : found->second;
}

void CurrencyManager::SetRewardCurrencyCollected(int amount) {
  rewardCurrencyCollected = amount;
  SavedData::SetInt(RewardCurrencyCollectedString, amount);
}

}  // namespace nibbets
