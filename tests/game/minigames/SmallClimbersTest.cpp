/*
 * Plays towers of the jumping game as simulated children and expects them to win at least seven
 * rounds in ten. Each round writes the saved progress first, then loads the scene, and Climbs taps
 * at the child's pace until the game is completed or patience runs out. Every tap is chosen afresh
 * from the state of the running game.
 */
#include "engine/input/Screen.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/minigames/SmallPlayer.h"

using namespace nibbets;
using namespace nibbets::JumperV3;
using Game = nibbets::JumperV3::GameManager;

// Small children reach the top of the first towers before they lose patience.
class SmallClimbersTest : public PlayingTest, public testing::WithParamInterface<std::tuple<SmallPlayer, int>> {
 protected:
  static Game& game() { return *Game::Instance; }
  static bool Carries(glm::ivec2 cell) {
    const auto tile = LevelGenerator::Instance->GetTile(cell);
    return tile && tile->platform() && tile->canBeInteracted;
  }
  // A child that looks sees the next two platforms, not those behind them.
  static bool GoesLeft(const SmallPlayer& child) {
    const auto from = game().player->currentTile;
    const bool either = Random::chance(0.5f);
    if (!from || !child.Looks()) return either;
    const bool left = Carries(Grid::UpLeft(from->gridPos)), right = Carries(Grid::UpRight(from->gridPos));
    // When both sides carry or neither does, looking doesn't help and the coin toss decides.
    return left == right ? either : left;
  }
  void TapOnce(const SmallPlayer& child) {
    const auto rocket = findObject("Rocket button"), close = findObject("Gift window/Close");
    // An open ad window comes before everything else, and even a child that isn't looking closes
    // it.
    if (JumperUI::Instance->IsWatchAdUIOpen() && close)
      hand.tap(*close);
    else if (rocket && child.Looks())
      hand.tap(*rocket);
    else
      hand.tap({Screen::width() * (GoesLeft(child) ? 0.3f : 0.7f), Screen::height() * 0.5f});
  }
  bool Climbs(const SmallPlayer& child) {
    // Both children get 120 taps at most: 300 / 2.5 at four and 180 / 1.5 at five.
    for (double passed = 0; passed < child.patience; passed += child.secondsBetweenTaps) {
      TapOnce(child);
      if (runUntil([] { return game().IsGameCompleted(); }, child.secondsBetweenTaps - 0.1)) return true;
    }
    return false;
  }
};

TEST_P(SmallClimbersTest, GetToTheTop) {
  const auto& [child, level] = GetParam();
  const Rounds towers(10);
  SavedData::Init();
  SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
  int won = 0;
  for (int i = 0; i < towers.count; ++i) {
    // Tower 3, for example, starts from 2 completed levels, whatever the round before has saved.
    SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, level - 1);
    SavedData::DeleteKey(Game::BOOSTERS_KEY);
    if (Game::Instance)
      changeTo("JumperV3");
    else
      play("JumperV3");
    won += Climbs(child);
  }
  Rounds::tell(child.name, ", tower ", level, ": ", won, " of ", towers.count);
  // Multiplying first keeps the integer division exact enough: 10 rounds need 7 wins, 25 need 17.
  EXPECT_GE(won, towers.count * 7 / 10);  // the average is nine of ten
}

INSTANTIATE_TEST_SUITE_P(Children, SmallClimbersTest, testing::Combine(testing::Values(kFour, kFive), testing::Values(1, 3, 5)),
                         [](const auto& info) {
                           // Gives names such as AtFourTower3, since GoogleTest accepts only
                           // unique names without spaces or punctuation.
                           return std::get<0>(info.param).name + std::string("Tower") + std::to_string(std::get<1>(info.param));
                         });
