#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "tests/game/progression/FirstMinutes.h"

using namespace nibbets;

// The game may be killed after each step of the first minutes: the player goes on from there, and nothing is lost or given
// twice.
class FirstMinutesTest : public FirstMinutes, public testing::WithParamInterface<std::pair<int, float>> {
 protected:
  void expectWhatTheyBring(int bottlesLeft) {
    EXPECT_EQ(AnimalManager::Instance->GetUnlockedAnimals(), std::vector<std::string>{"cat"});
    EXPECT_TRUE(house().IsMilkMachineUnlocked());
    // The three stars of the egg have paid for the box, and the kid brought three more.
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
    const bool isKilled = count == killedAfter;
    ++count;
    if (!isKilled) continue;
    game().run(later);
    kill();
    pass(30);
    begin("House");
    // Steps that had not been saved before the kill are done again.
    for (int again = 0; again < count; ++again) ASSERT_TRUE((this->*steps[again])()) << "again, step " << again;
  }
  expectWhatTheyBring(killedAfter == 3 ? 1 : 2);  // a baby whose drink was cut off by the kill gets another bottle
}

INSTANTIATE_TEST_SUITE_P(Killed, FirstMinutesTest,
                         testing::Values(std::pair(-1, 0.0f), std::pair(0, 0.1f), std::pair(0, 3.0f), std::pair(1, 0.0f), std::pair(2, 0.1f),
                                         std::pair(3, 1.0f), std::pair(4, 0.0f), std::pair(5, 0.5f)));

// The player was away for long, and stars have appeared in corners where a new player does not look.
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

// A narrow window shows less of the house at a time.
class FirstMinutesShapesTest : public FirstMinutesTest {};

TEST_P(FirstMinutesShapesTest, LeadToAKidInEveryWindow) {
  const auto [height, aspect] = GetParam();
  begin("House", [&] { Screen::setSize(static_cast<int>(static_cast<float>(height) * aspect), height); });
  ASSERT_NO_FATAL_FAILURE(playAllSteps());
  expectWhatTheyBring(2);
}

INSTANTIATE_TEST_SUITE_P(Shapes, FirstMinutesShapesTest, testing::Values(std::pair(720, 19.5f / 9), std::pair(768, 4.0f / 3), std::pair(720, 1.0f)));
