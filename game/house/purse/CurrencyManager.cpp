/*
 * Holds the amounts of all currencies in memory and mirrors each change to saved data, then tells
 * listeners the new amount. Gains and costs go through `ChangeCurrency`, which ends in
 * `SetCurrency`. Gained stars are also counted in `coinsToAnimate` until the star bar fetches
 * them. Story events maintain a record of currency spent on something unfinished, which is paid
 * back when the story manager loads.
 */
#include "game/house/purse/CurrencyManager.h"

#include <cmath>
#include <sstream>

#include "framework/saving/SavedData.h"
#include "game/house/windows/CurrencySlider.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void CurrencyManager::onCreated() {
  // A second manager stops here, before it could load the amounts or subscribe to the story events
  // again.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  LoadCurrencies();
  StoryTimeManager::OnStoryTimeStarted.add(this, &CurrencyManager::OnStoryStarted);
  StoryTimeManager::OnStoryTimeFinished.add(this, &CurrencyManager::OnStoryFinished);
  StoryTimeManager::OnStoryTimeManagerLoad.add(this, &CurrencyManager::CheckToReturnCurrency);
}

void CurrencyManager::LoadCurrencies() {
  currentCurrencies.clear();
  if (data)
    for (auto& row : data->currencyDict) {
      // A currency that is new to the table starts at 0 in saved data.
      if (!SavedData::HasKey(prefix + row.Key)) SavedData::SetInt(prefix + row.Key, 0);
      const int amount = SavedData::ReadInt(prefix + row.Key);
      currentCurrencies[row.Key] = amount;
      OnCurrencyUpdated(row.Key, amount);
    }
  rewardCurrencyCollected = SavedData::ReadInt(RewardCurrencyCollectedString);
}

// ---- Amounts

int CurrencyManager::GetCurrencyAmount(const std::string& currencyKey) const {
  const auto found = currentCurrencies.find(currencyKey);
  return found == currentCurrencies.end() ? 0 : found->second;
}

void CurrencyManager::SetCurrency(const std::string& currencyKey, int amount) {
  currentCurrencies[currencyKey] = amount;
  SavedData::SetInt(prefix + currencyKey, amount);
  OnCurrencyUpdated(currencyKey, amount);
}

void CurrencyManager::ChangeCurrency(const std::string& currencyKey, int amount, bool countCollected) {
  // Keys that were neither loaded from the table nor set before are ignored.
  if (!currentCurrencies.contains(currencyKey)) return;
  SetCurrency(currencyKey, GetCurrencyAmount(currencyKey) + amount);
  // Spending ends here: it neither counts as collected nor takes stars back from the animation.
  if (amount < 1) return;
  if (countCollected && currencyKey == rewardCurrency.name) {
    AnalyticsWrapper::TrackEventOnce("Earned Currency Token", "Earned Currency Token");
    SetRewardCurrencyCollected(rewardCurrencyCollected + amount);
  }
  if (currencyKey == starCurrency.name) coinsToAnimate += amount;
}

void CurrencyManager::AddCoins(int amount, glm::vec3 scenePos) {
  // Comes first, so that the new stars are already waiting in `coinsToAnimate` when the star bar
  // is told to animate.
  ChangeCurrency(starCurrency.name, amount, false);
  if (CurrencySlider::Instance) CurrencySlider::Instance->AnimateStars(scenePos);
}

void CurrencyManager::SetRewardCurrencyCollected(int amount) {
  rewardCurrencyCollected = amount;
  SavedData::SetInt(RewardCurrencyCollectedString, amount);
}

int CurrencyManager::GetNeededStarsForNextReward() const {
  constexpr int kCheap = 4, kFirstPrice = 3;
  // The formula below would give too little for the first rewards, for example -5 at 0 collected.
  if (rewardCurrencyCollected < kCheap) return kFirstPrice;
  const float growth = -400.0f / std::sqrt(static_cast<float>(rewardCurrencyCollected + 21));
  // Meets the first price without a jump: at 4 collected, 400 / 5 is 80, so the price is 3. At 15
  // it is 83 - 66.7, rounded down to 16, and at 79 it is 43.
  return static_cast<int>(std::floor(growth + 80.0f + 3.0f));
}

void CurrencyManager::ResetCurrencies() {
  const auto keys = data->Keys();
  for (auto& key : keys) {
    SavedData::SetInt(prefix + key, 0);
    LoadCurrencies();
  }
}

void CurrencyManager::DebugGiveAllCurrency() {
  const auto keys = data->Keys();
  for (auto& key : keys) ChangeCurrency(key, 1, false);
}

// ---- Currency that was spent on something that has not finished yet

void CurrencyManager::SetLostCurrencyString(const std::string& record) {
  SavedData::SetString(LostCurrencyString, record);
  lostCurrencyString = record;
}

// Reads saved data, because the member is empty after a restart.
std::string CurrencyManager::GetLostCurrencyString() const { return SavedData::GetString(LostCurrencyString); }

void CurrencyManager::CheckToReturnCurrency() {
  std::istringstream record(GetLostCurrencyString());
  // The record is a list of keys separated by semicolons, and each entry returns one unit:
  // "reward;reward" gives two. Blank entries are skipped.
  for (std::string key; std::getline(record, key, ';');)
    if (key.find_first_not_of(" \t\r\n") != std::string::npos) ChangeCurrency(key, 1, false);
  // Clears the record, so that the next load does not pay it back again.
  ForgetStory();
}

void CurrencyManager::OnStoryStarted(const std::string& key) {
  lastStartedStory = key;
  SavedData::SetString(LastStoryString, key);
}

void CurrencyManager::OnStoryFinished(const std::string& key) {
  // The end of another story leaves the record alone, since the last started one may still be owed
  // its refund.
  if (!lastStartedStory.empty() && lastStartedStory == key) ForgetStory();
}

void CurrencyManager::ForgetStory() {
  lastStartedStory.clear();
  SavedData::SetString(LastStoryString, "");
  SetLostCurrencyString("");
}

void CurrencyManager::describe(Type<CurrencyManager>& type) {
  type.field("data", &CurrencyManager::data)
      .field("rewardCurrency", &CurrencyManager::rewardCurrency)
      .field("starCurrency", &CurrencyManager::starCurrency);
}

}  // namespace nibbets
