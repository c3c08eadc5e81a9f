#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "tests/game/progression/FirstMinutes.h"

using namespace nibbets;

// The process may be killed in each of the first minutes: the player goes on from there, and nothing is lost or given twice.
class FirstMinutesTest : public FirstMinutes, public testing::WithParamInterface<std::pair<int, float>> {
 protected:
  void expectWhatTheyBring(int bottlesLeft) {
    EXPECT_EQ(AnimalManager::Instance->GetUnlockedAnimals(), std::vector<std::string>{"cat"});
    EXPECT_TRUE(house().IsMilkMachineUnlocked());
    // Three stars for the egg paid for the box; three came with the kid.
    waitFor([] { return house().collectibleRewards.empty(); }, 60);
    EXPECT_LE(rewards(), 1);
    EXPECT_EQ(machine()->GetActiveBottleCount() + static_cast<int>(house().foodItems.size()), bottlesLeft);
  }
};

TEST_P(FirstMinutesTest, LeadFromTheEggToAKid) {
  const auto [killedAfter, later] = GetParam();
  begin("House");
  int count = 0;
  for (const auto step : steps) {
    ASSERT_TRUE((this->*step)()) << "step " << count;
    if (count++ != killedAfter) continue;
    game().run(later);
    kill();
    pass(30);
    begin("House");
    // Whatever had not been saved yet is simply done again.
    for (int again = 0; again < count; ++again) ASSERT_TRUE((this->*steps[again])()) << "again, step " << again;
  }
  expectWhatTheyBring(killedAfter == 3 ? 1 : 2);  // whoever was torn from its bottle gets another one
}

INSTANTIATE_TEST_SUITE_P(Killed, FirstMinutesTest,
                         testing::Values(std::pair(-1, 0.0f), std::pair(0, 0.1f), std::pair(0, 3.0f), std::pair(1, 0.0f), std::pair(2, 0.1f),
                                         std::pair(3, 1.0f), std::pair(4, 0.0f), std::pair(5, 0.5f)));

// The player was away for long, and stars have turned up in corners where nobody looks.
TEST_F(FirstMinutes, GoOnWithoutWhatIsHiddenInTheHouse) {
  begin("House");
  ASSERT_TRUE(hatchTheEgg());
  HiddenRewardsManager::Instance->SpawnAllAvailableRewards();
  game().run(1.5);
  kill();
  begin("House");
  ASSERT_TRUE(collectTheStars());
  EXPECT_FALSE(house().collectibleRewards.empty());
  EXPECT_TRUE(openTheBox());
}

// Narrow pictures show less of the house at a time.
class FirstMinutesShapesTest : public FirstMinutesTest {};

TEST_P(FirstMinutesShapesTest, LeadToAKidInEveryWindow) {
  const auto [height, aspect] = GetParam();
  begin("House", [&] { Screen::setSize(static_cast<int>(static_cast<float>(height) * aspect), height); });
  for (std::size_t step = 0; step < std::size(steps); ++step) ASSERT_TRUE((this->*steps[step])()) << "step " << step;
  expectWhatTheyBring(2);
}

INSTANTIATE_TEST_SUITE_P(Shapes, FirstMinutesShapesTest, testing::Values(std::pair(720, 19.5f / 9), std::pair(768, 4.0f / 3), std::pair(720, 1.0f)));
