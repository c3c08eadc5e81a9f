#include "tests/game/house/EconomyHouse.h"

#include "game/house/windows/HouseWatchAdUI.h"

using namespace nibbets;

// The bag of stars that opens from the bar.
class StarOfferTest : public PlayingTest {
 protected:
  StarOfferTest() {
    play("House");
    run(0.5);
  }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  static HouseWatchAdUI& offer() { return *HouseWatchAdUI::Instance; }
  void openFromBar() {
    hand.tap(thing("Star bar"));
    run(0.5);
  }
};

TEST_F(StarOfferTest, AnAdvertisementPaysTwentyFiveStars) {
  EXPECT_FALSE(offer().object->isActiveItself());
  openFromBar();
  ASSERT_TRUE(offer().isOpen());
  hand.tap(thing("Watch"));
  EXPECT_EQ(stars(), 0);
  ASSERT_TRUE(runUntil([&] { return stars() == 25; }, 60));
  run(1);
  EXPECT_FALSE(offer().object->isActiveItself());
  run(30);
  const auto& money = *CurrencyManager::Instance;  // the 25 stars filled the bar seven times: with 3, 3, 3, 3, 3, 4 and 6 stars
  EXPECT_EQ(money.GetCurrencyAmount("reward"), 7);
  EXPECT_EQ(stars(), 0);
}

// The sign on the bar tells that more stars are to be had, and opens the bag as the bar itself does.
TEST_F(StarOfferTest, ASignOnTheBarShowsThatThereIsOne) {
  ASSERT_TRUE(runUntil([] { return static_cast<bool>(findObject("Get stars")); }, 20));
  hand.tap(thing("Get stars"));
  run(0.5);
  EXPECT_TRUE(offer().isOpen());
}

TEST_F(StarOfferTest, ASkippedOnePaysNothing) {
  IronSource::use<SimulatedIronSource>().script = AdScript::Aborted;
  openFromBar();
  hand.tap(thing("Watch"));
  run(60);
  EXPECT_EQ(stars(), 0);
}

TEST_F(StarOfferTest, ClosedAndOpenedAgainItBeginsAnew) {
  openFromBar();
  const auto bag = offer().bagTransform->transform;
  run(1.2);
  const auto place = bag->localPosition();
  for (int i = 0; i < 3; ++i) {
    offer().Close();
    run(0.6);
    ASSERT_FALSE(offer().object->isActiveItself());
    openFromBar();
    ASSERT_TRUE(offer().isOpen());
    EXPECT_LT(bag->localPosition().y, place.y);
  }
}
