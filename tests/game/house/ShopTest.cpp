/*
 * Follows the free gift of the shop from its countdown to the stars in the purse, and checks what
 * is drawn in front of what while the window is open. Time is controlled in two ways: run() and
 * frame() play the game, while pass() only moves the device clock, so a frame has to follow before
 * the shop can react to the jump. The tests then read the button, the countdown, the hint and the
 * amount of stars.
 */
#include "tests/game/house/EconomyHouse.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/TimerManager.h"

using namespace nibbets;

class ShopTest : public EconomyHouse {
 protected:
  ShopTest() { play("House"); }
  void pass(int seconds) { deviceMilliseconds += seconds * 1000LL; }
  static std::string countdown() { return ShopUI::Instance->freeRewardTimerText->text(); }
  static bool isOffered() { return ShopUI::Instance->freeRewardButton->isActiveItself(); }
  void open() {
    ShopUI::Instance->Open();
    run(0.6);
  }
  bool hint() { return thing("Shop hint").get<Animator>()->getBool("Show"); }
};

TEST_F(ShopTest, TheFirstGiftComesAfterFiveMinutes) {
  EXPECT_EQ(countdown(), "<mspace=0.6em>05:00");
  EXPECT_FALSE(isOffered());
  open();
  EXPECT_FALSE(isOffered());
  pass(299);
  frame();
  EXPECT_TRUE(isOffered());
  EXPECT_FALSE(ShopUI::Instance->freeRewardTimerText->object->isActiveItself());
  EXPECT_TRUE(hint());
  EXPECT_FALSE(thing("Shop hint").get<Animator>()->getBool("Rightside"));
}

TEST_F(ShopTest, AGiftIsTwentyFiveStarsAndTheNextOneHalfAnHourAway) {
  open();
  pass(300);
  run(0.1);
  hand.tap(thing("Take"));
  EXPECT_EQ(money().GetCurrencyAmount("star"), 25);
  EXPECT_EQ(SavedData::GetString("Free_Reward_Collected"), "1");
  EXPECT_FALSE(hint());
  // Asking again right after the gift must not pay twice, so the amount stays at 25.
  ShopUI::Instance->OnClickFreeReward();
  EXPECT_EQ(money().GetCurrencyAmount("star"), 25);
  // 1790 seconds are ten short of half an hour, and the next ten complete the 1800.
  pass(1790);
  frame();
  EXPECT_FALSE(isOffered());
  pass(10);
  frame();
  EXPECT_TRUE(isOffered());
}

TEST_F(ShopTest, StarsOfTheHouseFlyBehindItAndItsOwnBeforeIt) {
  const auto orders = [] {
    // A set is sorted, so its last element is the order of the frontmost star.
    std::set<int> orders;
    for (auto& star : findAll<SpriteRenderer>()) orders.insert(star->sortingOrder);
    return orders;
  };
  const int inFront = bar().flyingCurrencySortingID, canvas = 20;
  money().AddCoins(1, {1, 1, 2});
  frame();
  EXPECT_EQ(orders(), std::set{inFront});
  ShopUI::Instance->Open();
  frame();
  // The star was in front before; opening the window has to push it below the canvas while it is
  // still flying.
  EXPECT_LT(*orders().rbegin(), canvas);
  run(0.6);
  pass(300);
  frame();
  ShopUI::Instance->OnClickFreeReward();
  frame();
  // Stars that come from the shop itself go back to the front order, although the window is open.
  EXPECT_EQ(*orders().rbegin(), inFront);
}

TEST_F(ShopTest, TheCountdownShowsHoursOnlyWhenThereAreSome) {
  open();
  const auto timer = TimerManager::Instance->GetTimer("FreeReward");
  timer->AddTime(std::chrono::hours(1));
  const std::int64_t end = timer->GetTargetTime();
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds. At exactly 3600 the hours are still shown,
  // and at 1800 they are gone.
  for (auto& [left, text] : std::map<int, std::string>{{3725, "01:02:05"}, {3600, "01:00:00"}, {1800, "30:00"}, {299, "04:59"}, {59, "00:59"}}) {
    // The target time is in seconds and the device clock in milliseconds, hence the factor.
    deviceMilliseconds = (end - left) * 1000;
    ShopUI::Instance->SkipFreeRewardTimer();
    EXPECT_EQ(countdown(), "<mspace=0.6em>" + text);
  }
}

TEST_F(ShopTest, TheClockRunsOnWhileThePlayerIsAway) {
  // 400 seconds are more than the five minutes of the first gift, so it has to be ready on return.
  pass(400);
  changeTo("Golf");
  changeTo("House");
  run(1);
  EXPECT_TRUE(hint());
  open();
  EXPECT_TRUE(isOffered());
}

TEST_F(ShopTest, AReadyGiftStaysWhateverBecomesOfTheClock) {
  // The first change makes the gift ready, and the second sets the clock back by a whole day,
  // which must not take it away again.
  for (int change : {400, -86'400}) {
    changeTo("Golf");
    destroyNow(Ref<SceneObject>(TimerManager::Instance->object));  // as after a restart, only what was saved is known
    SceneObject::create("timers")->add<TimerManager>();
    pass(change);
    changeTo("House");
    EXPECT_TRUE(isOffered()) << change;
  }
  ShopUI::Instance->OnClickFreeReward();
  EXPECT_EQ(money().GetCurrencyAmount("star"), 25);
}

TEST_F(ShopTest, TheBarStaysBeforeTheOpenWindow) {
  // Among siblings a later one is drawn over an earlier one. The indexes are read anew at each
  // call, since opening and closing the window changes them.
  const auto order = [&] { return bar().transform->siblingIndex() > ShopUI::Instance->transform->siblingIndex(); };
  open();
  EXPECT_TRUE(order());
  hand.tap(thing("Close"));
  run(0.6);
  EXPECT_FALSE(order());
  EXPECT_FALSE(ShopUI::Instance->object->isActiveItself());
}
