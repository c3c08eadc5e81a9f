#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/minigames/racing/PetsRacingLoseUI.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/minigames/SmallPlayer.h"

using namespace nibbets;
using namespace nibbets::PetsRacing;
using Game = nibbets::PetsRacing::GameManager;

// Small children get across the water, and often enough before their friends.
class SmallRacersTest : public PlayingTest, public testing::WithParamInterface<int> {
 protected:
  static Game& game() { return *Game::Instance; }
  static LevelGenerator& course() { return *game().levelGenerator; }
  static PlayerNibbet& player() { return *game().GetPlayerNibbet(); }
  static bool IsRacing() { return game().gameStarted && !game().gamePaused && !player().IsOut(); }

  void BeginFirstRace() {
    SavedData::Init();
    for (const char* key : {"cat", "dog", "rabbit"}) SavedData::SetInt(std::string("Unlocked_Animal_") + key, AnimalManager::Adult);
    SavedData::DeleteKey(Game::completedLevelSaveData);
    if (Game::Instance)
      changeTo("PetsRacing");
    else
      play("PetsRacing");
    ASSERT_TRUE(runUntil([] { return game().gameStarted; }, 10));
  }
  // A child that looks hops to the side where there is a raft.
  void TapOnce(const SmallPlayer& child) {
    const bool up = player().CanReachRaft(JumpDirection::UP), down = player().CanReachRaft(JumpDirection::DOWN);
    const bool goesUp = child.Looks() && up != down ? up : Random::chance(0.5f);
    if (const auto arrow = findObject(goesUp ? "UpArrow" : "DownArrow")) hand.tap(*arrow);
  }
  // How often the creature fell in on its way to the finish, or nothing when it never arrived.
  std::optional<int> Race(const SmallPlayer& child) {
    int falls = 0;
    for (double passed = 0; passed < child.patience; passed += child.secondsBetweenTaps) {
      if (runUntil([] { return player().IsFinished(); }, child.secondsBetweenTaps - 0.1)) return falls;
      if (game().LosePanel->isOpen()) {
        ++falls;
        hand.tap(*findObject("Retry"));
        runUntil([] { return IsRacing() || player().IsFinished(); }, 60);
      } else if (IsRacing()) {
        TapOnce(child);
      }
    }
    return {};
  }
};

TEST_P(SmallRacersTest, ComeFirstInAGoodPartOfTheirFirstRaces) {
  const Rounds races(30);
  int first = 0, falls = 0;
  for (int i = 0; i < races.count; ++i) {
    BeginFirstRace();
    const auto fell = Race(kFour);
    ASSERT_TRUE(fell.has_value());
    falls += *fell;
    first += player().GetFinishedPlace() == 0;
  }
  Rounds::tell("races ", races.count, " first ", first, " falls ", falls);
  EXPECT_GE(first, races.count / 5);  // the average is nearly half of the races
  EXPECT_LE(falls, races.count * 3.4);
}

// Near the finish there are hardly any rafts left to hop to, and a child who keeps tapping must arrive all the same.
TEST_P(SmallRacersTest, ArriveAlsoByTappingOnNearTheFinish) {
  for (const float distance : {6, 8, 10, 12, 14, 16}) {
    BeginFirstRace();
    ASSERT_TRUE(runUntil([] { return player().IsAtTheEndOfPlatform(); }, 10));
    game().playerHasHopped = true;
    const auto raft = player().currentPlatform;
    const float way = course().GetLevelLength() - distance - player().transform->position().x;
    raft->transform->setPosition(raft->transform->position() + glm::vec3(way, 0, 0));
    raft->SetSpeed(1, false);
    EXPECT_TRUE(Race({"Impatient", 0.7, 0, 60}).has_value()) << distance;
  }
}

INSTANTIATE_TEST_SUITE_P(Afternoons, SmallRacersTest, testing::Range(0, 2));
