/*
 * These tests set the star and reward counts in the purse, open the house and compare the bar's
 * text and the purse after stretches of simulated time. begin() goes by way of another scene, so
 * that the counts are already in place when "House" opens and the bar starts from them. From then
 * on stars come in through AddCoins(), which lets them fly, or through a direct change of the
 * purse. Tests that must not fill the bar start with 1000 rewards, since starsFor(1000) is 70.
 */
#include "tests/game/house/EconomyHouse.h"

#include "engine/draw/SpriteRenderer.h"

using namespace nibbets;

class StarBarTest : public EconomyHouse {
 protected:
  static std::vector<Ref<SpriteRenderer>> stars() { return findAll<SpriteRenderer>(); }
  void begin(int rewards, int collected) {
    play("Golf");
    money().SetRewardCurrencyCollected(rewards);
    money().SetCurrency("star", collected);
    Scenes::open("House");
    run(0.1);
  }
};

TEST_F(StarBarTest, EachFullBarGivesARewardAndGrows) {
  struct Case {
    int rewards, before, gained;
    double slides;  // seconds
    int newRewards;
    std::string bar;
  };
  // Each fill takes its own price off the stars. In the third case 2 + 6 = 8 stars; the fifth
  // reward costs starsFor(4) = 3 and the sixth starsFor(5) = 4, which leaves 1 of the starsFor(6)
  // = 6 for the next, and 2 new rewards.
  const Case cases[] = {{0, 1, 1, 0.4, 0, "2 of 3"}, {0, 2, 1, 0.4, 1, "0 of 3"}, {4, 2, 6, 1.0, 2, "1 of 6"}, {5, 0, 4, 0.4, 1, "0 of 6"}};
  begin(0, 0);
  for (auto& test : cases) {
    money().SetRewardCurrencyCollected(test.rewards);
    money().SetCurrency("reward", 0);
    money().SetCurrency("star", test.before);
    Scenes::open("House");
    run(0.1);
    EXPECT_EQ(bar().currencySlider->value(), test.before);
    money().SetCurrency("star", test.before + test.gained);
    bar().AnimateCurrencyBarValue();
    // The text is read 0.05 seconds before the slide should end and again 0.1 seconds after it, so
    // an animation that is too quick fails as well as one that is too slow.
    run(test.slides - 0.05);
    EXPECT_NE(barText(), test.bar);
    run(0.15);
    EXPECT_EQ(barText(), test.bar);
    EXPECT_EQ(money().GetCurrencyAmount("reward"), test.newRewards);
    EXPECT_EQ(money().GetRewardCurrencyCollected(), test.rewards + test.newRewards);
  }
}

// The numbers of stars at which a reward comes.
TEST_F(StarBarTest, TheSixtiethStarBringsTheEleventhReward) {
  begin(0, 0);
  std::vector<int> bringing;
  for (int star = 1; star <= 60; ++star) {
    const int before = money().GetCurrencyAmount("reward");
    money().AddCoins(1, {1, 1, 0});
    run(3);
    if (money().GetCurrencyAmount("reward") > before) bringing.push_back(star);
  }
  // The gaps are the prices from starsFor(): 3 for each of the first five, then 4, 6, 7, 8, 9 and
  // 11, which add up to 60.
  EXPECT_EQ(bringing, (std::vector<int>{3, 6, 9, 12, 15, 19, 25, 32, 40, 49, 60}));
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 11);
  EXPECT_EQ(money().GetCurrencyAmount("star"), 0);
}

TEST_F(StarBarTest, StarsSpreadAndFlyIntoTheBar) {
  begin(1000, 0);
  money().AddCoins(10, {-3, -2, 0});
  ASSERT_EQ(stars().size(), 10);
  run(0.85);
  for (auto& star : stars()) EXPECT_LE(glm::length(glm::vec2(star->transform->position()) - glm::vec2(-3, -2)), 1.01f);
  EXPECT_EQ(barText(), "0 of 70");
  run(2.5);
  EXPECT_EQ(stars().size(), 0);
  EXPECT_EQ(barText(), "10 of 70");
}

TEST_F(StarBarTest, StarsThatStartInTheBarArriveToo) {
  begin(1000, 0);
  money().AddCoins(1, bar().sliderFillParticle->transform->position());
  run(4);
  EXPECT_EQ(stars().size(), 0);
  EXPECT_EQ(barText(), "1 of 70");
}

// While the bar is hidden no star flies and no reward is paid, but the purse keeps the count. Once
// shown, the bar finds 1 + 3 = 4 stars, pays one reward for 3 of them and keeps 1.
TEST_F(StarBarTest, AHiddenBarCatchesUpWhenItIsShown) {
  begin(0, 1);
  bar().object->setActive(false);
  money().AddCoins(3, {1, 1, 0});
  EXPECT_EQ(stars().size(), 0);
  run(1);
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 0);
  thing("Canvas").transform->find("Star bar")->object->setActive(true);
  run(1);
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 1);
  EXPECT_EQ(barText(), "1 of 3");
}

TEST_F(StarBarTest, AFullBarPaysAfterTheGameWasKilled) {
  begin(0, 3);
  run(0.5);
  EXPECT_EQ(money().GetCurrencyAmount("reward"), 1);
  EXPECT_EQ(barText(), "0 of 3");
}

// The stars of a mini-game fly into the bar after the return to the house, however the player came back.
TEST_F(StarBarTest, WhatAMiniGameGaveIsSeenComingIn) {
  begin(1000, 4);
  changeTo("Golf");
  money().ChangeCurrency("star", 5, false);
  GameManager::Instance->ChangeScene("House");
  ASSERT_TRUE(runUntil([] { return static_cast<bool>(CurrencySlider::Instance); }, 30));
  run(0.1);
  EXPECT_EQ(barText(), "4 of 70");
  ASSERT_TRUE(runUntil([&] { return stars().size() == 5; }, 10));
  EXPECT_EQ(barText(), "4 of 70");
  run(3);
  EXPECT_EQ(barText(), "9 of 70");
}
