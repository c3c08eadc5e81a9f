/*
 * Checks the accounts that `CurrencyManager` keeps: the price of the next reward, how changes are
 * saved and announced, and how payments for unfinished stories are given back. The tests run in
 * the bare Golf scene and raise the story manager's events by hand. `startAgain` puts a new
 * manager in place of the old one, so that loading from the save is tested without a real restart.
 */
#include "tests/game/house/EconomyHouse.h"

#include "game/story/StoryTimeManager.h"

using namespace nibbets;

class CurrenciesTest : public EconomyHouse {
 protected:
  CurrenciesTest() { play("Golf"); }
  static void startAgain() {
    const auto data = money().data;
    destroyNow(money().object);
    const auto object = SceneObject::create("Currencies");
    // The data is handed over while the object is inactive, so the manager does not wake without
    // it.
    object->setActive(false);
    object->add<CurrencyManager>()->data = data;
    object->setActive(true);
  }
};

TEST_F(CurrenciesTest, EachRewardTakesMoreStarsThanTheOneBefore) {
  // Rewards collected so far, then the stars needed for the next. The last row is close to the
  // largest 32-bit int, where a careless formula would overflow.
  const std::map<int, int> needed{{0, 3}, {3, 3},   {4, 3},   {5, 4},   {6, 6},    {7, 7},     {8, 8},
                                  {9, 9}, {10, 11}, {20, 20}, {50, 35}, {100, 46}, {1000, 70}, {2'000'000'000, 82}};
  for (auto [rewards, stars] : needed) {
    money().SetRewardCurrencyCollected(rewards);
    EXPECT_EQ(money().GetNeededStarsForNextReward(), stars) << rewards;
  }
}

TEST_F(CurrenciesTest, ChangesAreSavedThenToldThenCounted) {
  EXPECT_EQ(SavedData::GetString("Currency_star"), "0");
  // The listener reads the save and the count during the call, which shows the order: the first
  // note has "saved 1" but still "earned 0".
  CurrencyManager::OnCurrencyUpdated.add([this](const std::string& key, int amount) {
    note(key + " " + std::to_string(amount) + ", saved " + SavedData::GetString("Currency_" + key) + ", earned " +
         std::to_string(money().GetRewardCurrencyCollected()));
  });
  money().ChangeCurrency("reward", 1, true);
  money().ChangeCurrency("reward", 5, false);
  // Only the first change raises the earned count. The 5 comes with `false` and this one is a
  // loss, so the amount goes 1, 6, 4 while the count stays 1.
  money().ChangeCurrency("reward", -2, true);
  money().ChangeCurrency("moon", 3, true);
  EXPECT_EQ(notes, (std::vector<std::string>{"reward 1, saved 1, earned 0", "reward 6, saved 6, earned 1", "reward 4, saved 4, earned 1"}));
  EXPECT_EQ(SavedData::GetString("Reward_Currency_Collected"), "1");
  EXPECT_FALSE(SavedData::HasKey("Currency_moon"));
}

TEST_F(CurrenciesTest, OnlyGainedStarsWaitToFly) {
  money().ChangeCurrency("star", 3, false);
  money().ChangeCurrency("star", -2, false);
  money().SetCurrency("star", 9);
  EXPECT_EQ(money().GetCoinsToAnimate(), 3);
  // The first call has handed over the waiting stars, so none are left.
  EXPECT_EQ(money().GetCoinsToAnimate(), 0);
}

TEST_F(CurrenciesTest, WhatWasPaidForNothingComesBackAtTheNextStart) {
  // The blank entry between the semicolons is skipped, so two rewards come back, and they do not
  // count as earned.
  money().SetLostCurrencyString("reward; ;reward;");
  startAgain();
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 0);
  StoryTimeManager::OnStoryTimeManagerLoad();
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 2);
  EXPECT_EQ(money().GetRewardCurrencyCollected(), 0);
  StoryTimeManager::OnStoryTimeManagerLoad();
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 2);
}

TEST_F(CurrenciesTest, APaidStoryIsOwedUntilItEnds) {
  StoryTimeManager::OnStoryTimeStarted("2 Picnic");
  money().SetLostCurrencyString("reward;");
  // The end of another story does not settle the debt.
  StoryTimeManager::OnStoryTimeFinished("1 Hello");
  EXPECT_EQ(money().GetLostCurrencyString(), "reward;");
  StoryTimeManager::OnStoryTimeFinished("2 Picnic");
  EXPECT_EQ(money().GetLostCurrencyString(), "");
}

TEST_F(CurrenciesTest, ADamagedAmountLeavesTheOthers) {
  SavedData::SetString("Currency_star", "many");
  SavedData::SetInt("Currency_reward", 7);
  SavedData::SetInt("Reward_Currency_Collected", 12);
  startAgain();
  EXPECT_EQ(money().GetCurrencyAmount("star"), 0);
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 7);
  EXPECT_EQ(money().GetRewardCurrencyCollected(), 12);
  EXPECT_EQ(logged(LogType::Warning, "Currency_star"), 1);
}
