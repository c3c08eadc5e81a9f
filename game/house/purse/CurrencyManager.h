#pragma once

#include <map>

#include "game/house/purse/CurrencyManagerData.h"

namespace nibbets {

// Keeps the player's currencies: stars, and the reward units into which the star bar turns them. Every change is saved at
// once. If the game is closed before a paid story or box has finished, the unit is given back at the next start.
class CurrencyManager : public Component {
 public:
  static inline const std::string prefix = "Currency_";
  static constexpr const char* LastStoryString = "Last_Story_Started";
  static constexpr const char* RewardCurrencyCollectedString = "Reward_Currency_Collected";
  static constexpr const char* LostCurrencyString = "Lost_Currency";
  static inline Single<CurrencyManager> Instance;
  static inline StaticEvent<std::string, int> OnCurrencyUpdated;  // the key and its new amount

  Ref<CurrencyManagerData> data;
  CurrencyItem rewardCurrency{"reward"}, starCurrency{"star"};

  void ChangeCurrency(const std::string& currencyKey, int amount, bool countCollected);
  void SetCurrency(const std::string& currencyKey, int amount);
  int GetCurrencyAmount(const std::string& currencyKey) const;
  float GetStarsCollected() const { return static_cast<float>(GetCurrencyAmount(starCurrency.name)); }
  // Adds stars and shows them flying from `scenePos` into the star bar. (0, 0, 0) stands for the middle of the picture.
  void AddCoins(int amount, glm::vec3 scenePos);
  int GetCoinsToAnimate() { return std::exchange(coinsToAnimate, 0); }
  bool HasCoinsToAnimate() const { return coinsToAnimate > 0; }
  // The stars that the star bar already shows. The player's other stars have yet to fly into the bar.
  int GetCollectedStarsDisplayed() const { return GetCurrencyAmount(starCurrency.name) - coinsToAnimate; }
  int GetRewardCurrencyCollected() const { return rewardCurrencyCollected; }
  void SetRewardCurrencyCollected(int amount);
  int GetNeededStarsForNextReward() const;  // grows with each reward, up to 82
  void SetLostCurrencyString(const std::string& record);
  std::string GetLostCurrencyString() const;
  void CheckToReturnCurrency();  // gives back what was spent on something that never finished
  void ResetCurrencies();
  void DebugGiveAllCurrency();

  void onCreated() override;
  static void describe(Type<CurrencyManager>& type);

 private:
  void LoadCurrencies();
  void OnStoryStarted(const std::string& key);
  void OnStoryFinished(const std::string& key);
  void ForgetStory();

  std::map<std::string, int> currentCurrencies;
  int rewardCurrencyCollected = 0;
  int coinsToAnimate = 0;
  std::string lastStartedStory;
  std::string lostCurrencyString;
};

}  // namespace nibbets
