/*
 * Plays the climbing game, mostly by giving the creature jumps and watching where it lands, and
 * checks the tower, the boosters, the prize wheel, the windows and what is saved. JumperTest first
 * writes saved data, then begin loads the scene, jump moves the creature and waits for its
 * landing, and prepare puts a chosen platform in its way, as the tower is otherwise built by the
 * generator. These helpers share the game through its static instances, which exist only while the
 * scene is loaded. JumperSittings kills the program in the middle of things and compares what the
 * next start finds.
 */
#include <numeric>
#include <set>

#include <glm/gtc/constants.hpp>

#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/jumper/BasePlatform.h"
#include "game/minigames/jumper/BoosterRewardUI.h"
#include "game/minigames/jumper/CurrencyItem.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "game/minigames/jumper/OnOffPlatform.h"
#include "game/minigames/jumper/WatchAdItemUI.h"
#include "game/minigames/jumper/WinGameUI.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/minigames/SlidingTap.h"

using namespace nibbets;
using namespace nibbets::JumperV3;
using Game = nibbets::JumperV3::GameManager;

// The creature on its way up the tower.
class JumperTest : public PlayingTest {
 protected:
  static Game& game() { return *Game::Instance; }
  static LevelGenerator& tower() { return *LevelGenerator::Instance; }
  static PlayerController& player() { return *game().player; }
  static JumperUI& screen() { return *JumperUI::Instance; }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  void begin() {
    // Tests that need a certain progress call Init and save their numbers before begin. This
    // second Init must therefore leave the saved values alone.
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    play("JumperV3");
    run(1);
  }
  bool settles() {
    // Both have to be over, the flight of the player and the jump of its controller, before a next
    // input is sure to count.
    return runUntil([] { return !player().IsInAir() && !player().jumpingController->isJumping; }, 10);
  }
  void jump(Side side) {
    player().PLayerInput(side);
    ASSERT_TRUE(settles());
  }
  static std::string movement() { return player().jumpingController->object->get<SkeletonRenderer>()->state()->current(0)->animation->name; }
  // Puts a platform of this kind, with this item, where the creature lands after a jump to the left.
  static Ref<GridTile> prepare(PlatformType type, std::optional<PlatformItemType> item = {}, bool empty = false) {
    // The creature must stand on a leaf here, since its tile gives the starting point. That is why
    // tests jump once from the ground before they prepare anything.
    const auto from = player().currentTile->gridPos;
    const auto cell = Grid::UpLeft(from);
    auto& now = *tower().GetTile(cell);
    // The generator may already have filled this cell. It is emptied first, so that the new
    // platform does not come on top of the old one.
    tower().Clear(now);
    const auto tile = tower().SpawnPlatform(cell, type, empty);
    // A new platform may bring an item of its own. It goes back, so that the leaf carries the
    // wanted item or none at all.
    if (tile->platformItem) tower().ReleasePlatformItem(tile->platformItem);
    if (item) tower().SpawnPlatformItem(tile, *item);
    return tile;
  }
};

TEST(JumperLevels, GrowWithEachTowerThatIsWon) {
  // Heights go in steps of five, and a win does not always add one: 8 and 9 towers won both give
  // 65 rows. The pair 20297 and 20298 marks the win that reaches 200, and the last entry shows
  // that it stays there.
  const std::map<int, int> heights{{0, 10}, {1, 20}, {3, 35}, {8, 65}, {9, 65}, {1649, 190}, {20297, 195}, {20298, 200}, {1 << 24, 200}};
  for (auto [won, rows] : heights) EXPECT_EQ(Game::LevelHeight(won), rows) << won;
}

TEST_F(JumperTest, JumpsFromLeafToLeafToTheSideThatWasTapped) {
  begin();
  const float ground = player().transform->position().x;
  EXPECT_EQ(player().playerState, PlayerState::StandingStart);
  hand.tap({300, 400});
  ASSERT_TRUE(settles());
  EXPECT_EQ(player().currentTile->gridPos, glm::ivec2(0, 0));
  // The first leaf to the left lies 2.5 beside the starting place.
  EXPECT_NEAR(player().transform->position().x, ground - 2.5f, 0.01f);
  run(1);
  EXPECT_EQ(movement(), player().idle.animation);
  prepare(PlatformType::Normal);
  // A second tap in the second half of a jump is carried out after the landing; an earlier one is ignored.
  for (const auto& [seconds, rows] : {std::pair(0.15, 1), std::pair(0.4, 2)}) {
    const int before = player().currentTile->Row();
    const auto above = Grid::UpLeft(player().currentTile->gridPos);
    // An empty tile among the next two rows would let the creature fall and spoil the count of
    // rows. Tiles already known to have no platform are therefore cleared.
    for (const auto cell : {above, Grid::UpLeft(above)})
      if (const auto known = tower().GetTile(cell); known && !known->platform()) tower().Clear(*known);
    player().PLayerInput(Side::Left);
    run(seconds);
    player().PLayerInput(Side::Left);
    ASSERT_TRUE(settles());
    EXPECT_EQ(player().currentTile->Row() - before, rows) << seconds;
  }
}

TEST_F(JumperTest, ATapThatSlidesOnAnArrowIsAJump) {
  SavedData::Init();
  // Three towers won give a height of 35 rows, which leaves room for the 30 jumps below without
  // reaching the top.
  SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, 3);
  begin();
  int jumps = 0;
  PlayerController::OnMoved.add([&] { ++jumps; });
  for (int i = 1; i <= 30; ++i) {
    slidingTap(*this, thing(i % 2 ? "Left arrow" : "Right arrow"));
    // exchange reads the count and sets it back to 0, so each tap is judged alone: 0 means a lost
    // tap, 2 a tap counted twice.
    EXPECT_EQ(std::exchange(jumps, 0), 1) << i;
    ASSERT_TRUE(settles());
  }
}

// Each platform leads to a next one. Otherwise the player would climb and fall for ever.
TEST_F(JumperTest, ASecondQuickTapOnACrossIsNoJump) {
  begin();
  int jumps = 0;
  PlayerController::OnMoved.add([&] { ++jumps; });
  // The pauses move the second tap through the time in which the window closes and the arrows come
  // back.
  for (const double pause : {0.1, 0.2, 0.3, 0.4}) {
    screen().OpenWatchAd();
    ASSERT_TRUE(runUntil([] { return screen().IsWatchAdUIOpen(); }, 3));
    run(1);
    // The point is remembered, because the cross may be gone when the second tap comes.
    const auto cross = Hand::pointOf(thing("Gift window/Close"));
    hand.tap(cross);
    run(pause);
    hand.tap(cross);
    run(1);
    EXPECT_EQ(jumps, 0) << pause;
  }
  hand.tap(thing("Left arrow"));
  ASSERT_TRUE(settles());
  const auto beside = Hand::pointOf(thing("Left arrow")) + glm::vec2(0, 75);  // the finger misses the arrow's rim
  hand.tap(thing("Left arrow"));
  run(0.3);
  hand.tap(beside);
  // One jump is done already, and two quick taps follow. The count must reach 3, although the last
  // tap falls beside the arrow.
  EXPECT_TRUE(runUntil([&] { return jumps >= 3; }, 1)) << "quick taps on and beside an arrow all count";
}

TEST_F(JumperTest, EveryLeafLeadsOn) {
  SavedData::Init();
  SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, 9);
  begin();
  for (int i = 0; i < 60; ++i) {
    // Lifting the creature row by row lets the tower grow above it, without needing a way that it
    // could really jump.
    player().transform->setPosition(player().transform->position() + glm::vec3(0, Grid::height, 0));
    run(0.3);
  }
  int leaves = 0;
  for (auto& leaf : tower().GetAllGridTiles()) {
    const auto left = tower().GetTile(Grid::UpLeft(leaf->gridPos)), right = tower().GetTile(Grid::UpRight(leaf->gridPos));
    // Leaves are passed over if they carry nothing, lie at the top or have a neighbour above that
    // does not exist yet, since nothing can be said about where these lead.
    if (leaf->state != GridTile::State::Occupied || leaf->Row() >= game().currentLevelHeight || !left || !right) continue;
    EXPECT_TRUE(left->state == GridTile::State::Occupied || right->state == GridTile::State::Occupied) << leaf->Row();
    ++leaves;
  }
  // Without this the test would also pass if the loop above had skipped everything.
  EXPECT_GT(leaves, 200);
}

TEST_F(JumperTest, TumblesDownWhereNothingHoldsIt) {
  begin();
  jump(Side::Left);
  // The empty platform does not hold the creature, so the next jump ends on the ground at height
  // -3.
  prepare(PlatformType::Normal, {}, true);
  jump(Side::Left);
  EXPECT_EQ(player().playerState, PlayerState::StandingStart);
  EXPECT_NEAR(player().transform->position().y, -3, 0.01f);
  jump(Side::Right);  // the creature can go on from there
  EXPECT_EQ(player().playerState, PlayerState::Standing);

  // A withered leaf carries it for a moment, and is then gone for good.
  const auto dry = prepare(PlatformType::Collapsing);
  // PLayerInput is used instead of jump, which might return while the creature still stands on the
  // leaf and so hide the moment at which it gives way.
  player().PLayerInput(Side::Left);
  ASSERT_TRUE(runUntil([&] { return player().currentTile == dry; }, 2));
  ASSERT_TRUE(runUntil([] { return player().playerState == PlayerState::Falling; }, 2));
  EXPECT_FALSE(dry->canBeInteracted);
  ASSERT_TRUE(settles());
}

TEST_F(JumperTest, ATapOnTheWayToARolledUpLeafIsForgotten) {
  begin();
  jump(Side::Left);
  const auto leaf = prepare(PlatformType::OnOff)->platform().as<OnOffPlatform>();
  // The jump must start while the leaf is rolled up, so that there is nothing to hold the creature
  // when it arrives.
  ASSERT_TRUE(runUntil([&] { return !leaf->isOn; }, 3));
  int landings = 0;
  player().OnJump.add([&](int) { ++landings; });
  player().PLayerInput(Side::Left);
  run(0.4);
  // After 0.4 seconds a tap is otherwise kept and carried out on landing. Here it has to be
  // dropped, or the creature would jump off again by itself.
  player().PLayerInput(Side::Right);
  run(3);
  EXPECT_FALSE(player().IsInAir());
  EXPECT_EQ(landings, 1) << "only on the leaf, and then it fell to the ground";
}

// A rocket and a magnet collect this many stars at once.
TEST_F(JumperTest, ManyStarsAtOnceAreNotManySounds) {
  begin();
  jump(Side::Left);
  const int before = Ear::startsOf("star"), voices = Ear::startsOf("jumper-hop2"), paid = stars();
  // Twenty stars come within about a second. Each round replaces the leaf above, while the
  // creature stays where it is.
  for (int i = 0; i < 20; ++i) {
    const auto coin = prepare(PlatformType::Normal, PlatformItemType::Currency)->platformItem;
    coin->OnCollect(false);
    run(0.05);
  }
  // The payment must not be thinned out with the sounds: twenty stars are paid, but heard as two
  // to four.
  EXPECT_EQ(stars(), paid + 20);
  EXPECT_GE(Ear::startsOf("star"), before + 2);
  EXPECT_LE(Ear::startsOf("star"), before + 4);
  EXPECT_EQ(Ear::startsOf("jumper-hop2"), voices + 1);
}

TEST_F(JumperTest, WhatLiesOnALeafIsPaidOnce) {
  begin();
  jump(Side::Left);
  const auto coin = prepare(PlatformType::Normal, PlatformItemType::Currency)->platformItem;
  const int before = stars();
  // The booster must be owned before its button does anything; button 1 is the magnet and button 0
  // the rocket.
  game().SetBoosterAmount(Booster::Magnet, 1);
  screen().OnPressBooster(1);  // the magnet pulls the coin
  run(0.2);
  jump(Side::Left);  // the creature also lands on the coin's platform
  run(1);
  EXPECT_FALSE(coin->object->isActiveInHierarchy());
  // Compared with the game's own count and not with a fixed number, as the magnet may also have
  // pulled other stars.
  EXPECT_EQ(stars() - before, game().GetCollectedCurrency("star"));
  EXPECT_EQ(game().GetBoosterAmount(Booster::Magnet), 0);
}

TEST_F(JumperTest, WhatIsPulledGoesWithItsLeaf) {
  begin();
  jump(Side::Left);
  const auto leaf = prepare(PlatformType::Normal, PlatformItemType::Currency);
  const auto coin = leaf->platformItem;
  const int before = stars();
  coin->OnCollectDelay();
  // Long enough for the star to be on its way, and short enough that it has not arrived when its
  // leaf is cleared.
  run(0.2);
  tower().Clear(*leaf);
  const auto next = tower().SpawnPlatform({-30, 12}, PlatformType::Normal, false);  // a far platform, which gets the same coin from the pool
  if (!next->platformItem) tower().SpawnPlatformItem(next, PlatformItemType::Currency);
  // The test means something only if the pool hands out the same coin again. Then a pull left over
  // from the old leaf would show as a payment for the new one.
  ASSERT_EQ(next->platformItem, coin);
  run(1);
  EXPECT_EQ(stars(), before);
}

TEST_F(JumperTest, TheRocketLandsOnALeafAndAtTheTopItWins) {
  SavedData::Init();
  SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, 2);  // a tower of 30 rows without boosters on the way
  // The amounts are saved in the order of the boosters, rockets first. Two are needed: one up to
  // row 24 and one from there to the top.
  SavedData::SetString(Game::BOOSTERS_KEY, "2");
  begin();
  // The second number of a cell counts in steps of Grid::height, so row 24 is 24 * Grid::height
  // and not 24.
  tower().SpawnPlatform({0, 24 * Grid::height}, PlatformType::Normal, true);  // the rocket must replace this empty platform, to have one to land on
  screen().OnPressBooster(0);
  EXPECT_EQ(player().playerState, PlayerState::FlyingUp);
  ASSERT_TRUE(runUntil([] { return player().playerState == PlayerState::Standing; }, 30));  // the prize wheel may interrupt the flight
  EXPECT_EQ(player().currentTile->Row(), 24);
  EXPECT_TRUE(player().currentTile->platform());
  ASSERT_TRUE(settles());
  screen().OnPressBooster(0);
  ASSERT_TRUE(runUntil([] { return game().IsGameCompleted(); }, 30));
  EXPECT_EQ(Game::LoadSavedData(), 3);
  EXPECT_EQ(game().GetBoosterAmount(Booster::JetPack), 0);
}

TEST_F(JumperTest, BoostersAreSilentWhileTheGameStandsAndAfterIt) {
  SavedData::Init();
  SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, 9);
  SavedData::SetString(Game::BOOSTERS_KEY, "1|1");
  begin();
  const auto expectHeard = [this](bool heard, const char* when) {
    // The wait gives the volume time to rise or fade, since it is read only once afterwards.
    run(0.6);
    for (auto* clip : {"rocket-flies", "magnet-pulls"}) EXPECT_EQ(Ear::volumeOf(clip) > 0, heard) << clip << ", " << when;
  };
  // Both boosters run at once, so that each check covers both sounds.
  screen().OnPressBooster(1);
  screen().OnPressBooster(0);
  expectHeard(true, "in flight");
  screen().OpenBoosterReward();
  expectHeard(false, "below the prize wheel");
  // Nobody touches the wheel: the game must go on by itself once the prize is given.
  ASSERT_TRUE(runUntil([] { return game().isGameRunning; }, 15));
  expectHeard(true, "after the prize wheel");
  game().EndGame(true);
  EXPECT_FALSE(game().isMagnetActive || findObject("Pull"));
  expectHeard(false, "when the tower is won");
  ASSERT_TRUE(settles());
  expectHeard(false, "below the window");
}

// Testers can win a tower while the creature jumps onto a gift. The gift's window would close that of the win, and lead home.
TEST_F(JumperTest, AWonTowerOffersNothingMore) {
  begin();
  jump(Side::Left);
  prepare(PlatformType::Normal, PlatformItemType::AdForBooster);
  player().PLayerInput(Side::Left);
  // The win must come while the creature is in the air, so that it lands on the gift when the
  // tower is already won.
  run(0.2);
  MinigameManager::Instance->OnSetMinigameDebugComplete();
  ASSERT_TRUE(settles());
  // A full unit of progress would open the prize wheel in a running tower. After the win it may
  // only be saved.
  screen().AddBoosterProgress(1);
  run(2);
  EXPECT_FALSE(screen().IsWatchAdUIOpen() || screen().IsBoosterUIOpen());
  EXPECT_TRUE(screen().winGameUI->isOpen());
  EXPECT_EQ(game().GetBoosterTokenAmount(), 1);  // the next tower begins with the prize wheel
}

TEST_F(JumperTest, FourTokensAreSpentWhenTheirPrizeHasArrived) {
  begin();
  // Five quarters make 1.25. The wheel costs 1, so 0.25 must be left afterwards.
  for (int i = 0; i < 5; ++i) screen().AddBoosterProgress(0.25f);
  // Which prize wins is left to chance, so the three kinds are added up.
  const auto prizes = [] {
    return game().GetBoosterAmount(Booster::JetPack) + game().GetBoosterAmount(Booster::Magnet) + game().GetBoosterAmount(Booster::CoinsGenerator);
  };
  screen().OpenWatchAd();  // this window waits until the wheel is closed
  run(1);
  EXPECT_TRUE(screen().IsBoosterUIOpen());
  EXPECT_FALSE(screen().IsWatchAdUIOpen());
  EXPECT_FALSE(game().isGameRunning);
  // The price is still owed while the wheel turns. Taking it earlier would lose the prize if the
  // program ended before it was given.
  EXPECT_EQ(game().GetBoosterTokenAmount(), 1.25f);  // if the game ended now, the next start would show the wheel
  ASSERT_TRUE(runUntil([&] { return prizes() == 1; }, 8));
  EXPECT_EQ(game().GetBoosterTokenAmount(), 0.25f);  // the fifth token belongs to the next prize
  ASSERT_TRUE(runUntil([] { return screen().IsWatchAdUIOpen(); }, 3));
  run(1);
  screen().watchAdItemUI->Close();
  run(1);
  EXPECT_TRUE(game().isGameRunning);
}

TEST_F(JumperTest, AtTheTopThereIsAWayOnAndAWayHome) {
  begin();
  game().EndGame(true);
  run(2);
  ASSERT_TRUE(screen().winGameUI->isOpen());
  EXPECT_FALSE(findObject("Home button") || findObject("Left arrow"));
  // Closing this window is the way home.
  screen().winGameUI->Close();
  ASSERT_TRUE(runUntil([] { return !screen().winGameUI->isOpen(); }, 1));
  bool opensAgain = false;
  ASSERT_TRUE(runUntil(
      [&] {
        // The window has just closed, so any movement now would mean that it opens once more. The
        // instance is checked first, because the game is gone when the house has loaded.
        opensAgain |= Game::Instance && screen().winGameUI->isMoving();
        return Scenes::active() == "House";
      },
      90));
  EXPECT_FALSE(opensAgain);
  run(3);
  EXPECT_GE(TutorialManager::Instance->tutorialStage, TutorialManager::PlayFirstMinigame);

  // While the scene is still being uncovered, the home button is refused; afterwards it works.
  ASSERT_TRUE(MinigameManager::Instance->LoadMinigame(Minigame::Jumper, "", false));
  ASSERT_TRUE(runUntil([] { return Game::Instance && SceneTransitionManager::Instance->State() == TransitionState::AnimateInStart; }, 10));
  run(0.1);
  EXPECT_FALSE(game().ExitMiniGame());
  run(3);
  EXPECT_TRUE(game().ExitMiniGame());
}

TEST_F(JumperTest, TheSkyFillsTheWindowWhateverBecomesOfIt) {
  begin();
  const auto sky = [this] { return thing("Sky").transform->localScale(); };
  // One very wide window and one square one, as the width of the view follows the shape of the
  // window.
  for (const glm::ivec2 shape : {glm::ivec2(2400, 600), glm::ivec2(800, 800)}) {
    Screen::setSize(shape.x, shape.y);
    run(0.2);
    EXPECT_GE(sky().x + 0.01f, Camera::main()->view().width) << shape.x;
  }
}

// A fault in the table of decorations must not keep anybody from playing.
TEST_F(JumperTest, ADecorationWithoutAStepIsLeftOut) {
  auto scene = Files::readText(Content::folder() + "/scenes/JumperV3.json");
  const std::string step = R"("pos": [7, 6])";
  // If the scene no longer contains this step, the test stops here, because replace would throw
  // for a place that was not found.
  ASSERT_NE(scene.find(step), std::string::npos);
  Content::put("scenes/JumperV3.json", scene.replace(scene.find(step), step.size(), R"("pos": [7, 0])"));
  expectError("a decoration needs a way");
  begin();
  // The jump shows that the game still works, although the decoration was left out.
  jump(Side::Left);
}

// The arrow turns eight times and on to the winning slice. The shares add up to less than one, which leaves a gap behind the
// last slice.
TEST_F(JumperTest, TheArrowOfTheWheelStopsInTheSliceThatWins) {
  begin();
  auto& wheel = *screen().boosterRewardUI->wheel;
  const std::vector<float> shares{0.4f, 0.3f, 0.2f};
  std::vector<WheelPartData> parts(shares.size());
  for (std::size_t i = 0; i < shares.size(); ++i) parts[i].amount = shares[i];
  wheel.SetupWheelParts(parts);
  screen().boosterRewardUI->object->setActive(true);
  // The angle in turns rather than radians, with its sign changed so that the arrow's way counts
  // upwards.
  const auto direction = [&] { return -glm::eulerAngles(wheel.arrow->transform->localRotation()).z / glm::two_pi<float>(); };
  std::set<std::size_t> winners;
  // So many spins that also the smallest share should win at least once, which the last check
  // needs.
  for (int i = 0; i < 40; ++i) {
    std::optional<std::size_t> won;
    wheel.StartSpin([&](std::size_t part) { won = part; });
    float turns = 0, before = direction();
    ASSERT_TRUE(runUntil(
        [&] {
          const float now = direction();
          // The direction leaps back after a full turn, which the rounding takes out: from 0.45 to
          // -0.45 is a step of -0.9, and less its rounded value of -1 this gives the true 0.1. It
          // works as long as the arrow makes less than half a turn between two frames.
          turns += now - before - std::round(now - before);
          before = now;
          return won.has_value();
        },
        4));
    winners.insert(*won);
    // A spin is taken to start in the middle of the first slice, hence the half share. After 8.3
    // turns the place is 0.3 + 0.2 = 0.5, which lies in the second slice, from 0.4 to 0.7.
    const float place = turns - 8 + shares[0] / 2, start = std::accumulate(shares.begin(), shares.begin() + static_cast<long>(*won), 0.f);
    // The margins at both edges keep the arrow from stopping so close to a border that the winner
    // is in doubt.
    EXPECT_GT(place, start + 0.02f) << *won;
    EXPECT_LT(place, start + shares[*won] - 0.01f) << *won;
  }
  // Each slice must have won at least once, or the checks above would not have covered it.
  EXPECT_EQ(winners.size(), shares.size());
}

class DamagedJumperTest : public JumperTest, public testing::WithParamInterface<const char*> {};

TEST_P(DamagedJumperTest, NumbersCostOnlyThemselves) {
  SavedData::Init();
  for (auto* key : {Game::COMPLETED_LEVELS_KEY, Game::BOOSTERS_KEY, Game::BOOSTER_TOKENS_KEY, "Minigame_Jumper_Playtime"})
    SavedData::SetString(key, GetParam());
  // Texts with an x or a 9 contain something that cannot be read as an int and must be reported.
  // The empty one, -5 and the three greatest ints are read without an error.
  if (std::string(GetParam()).find_first_of("x9") != std::string::npos) expectError("Couldn't parse value from");
  begin();
  // The lowest tower has 10 rows, so a negative number of won towers must not make it any lower.
  EXPECT_GE(game().currentLevelHeight, 10);
  // With 2147483647 magnets saved, one more would overflow into a negative amount, which the next
  // check would notice.
  game().ChangeBoosterAmount(Booster::Magnet, 1);
  EXPECT_GE(game().GetBoosterAmount(Booster::Magnet), 1);
  jump(Side::Left);
  EXPECT_EQ(player().playerState, PlayerState::Standing);
}

INSTANTIATE_TEST_SUITE_P(Noise, DamagedJumperTest, testing::Values("", "x", "-5", "99999999999", "1|x|-3|", "2147483647|2147483647|2147483647"));

class JumperSittings : public Sittings {
 protected:
  // Here tower() is the GameManager, not the LevelGenerator as in JumperTest, because game()
  // already means the running sitting.
  static Game& tower() { return *Game::Instance; }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  // Adds up the three kinds, because it is not known which one the wheel will give.
  static int boosters() {
    int sum = 0;
    for (auto booster : {Booster::JetPack, Booster::Magnet, Booster::CoinsGenerator}) sum += tower().GetBoosterAmount(booster);
    return sum;
  }
};

TEST_F(JumperSittings, WhatWasWonIsKeptAndNothingIsPaidTwice) {
  begin("JumperV3", [] {
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetString(Game::BOOSTERS_KEY, "1");
  });
  JumperUI::Instance->AddBoosterProgress(0.75f);
  tower().player->PLayerInput(Side::Left);
  ASSERT_TRUE(game().runUntil([] { return tower().player->currentTile && !tower().player->IsInAir(); }, 5));
  const auto leaf = tower().player->currentTile;
  // The leaf may be bare, so a star is put there to make sure that something is collected before
  // the kill.
  if (!leaf->platformItem) LevelGenerator::Instance->SpawnPlatformItem(leaf, PlatformItemType::Currency);
  leaf->platformItem->OnCollect(true);
  game().frame();
  const int shown = stars();
  EXPECT_GT(shown, 0);
  kill();  // in the middle of a tower

  // Starts without a preparation, so that the scene finds just what the killed sitting has saved.
  begin("JumperV3");
  EXPECT_EQ(stars(), shown);
  EXPECT_EQ(boosters(), 1);
  EXPECT_FLOAT_EQ(tower().GetBoosterTokenAmount(), 0.75f);
  // 0.75 and two quarters make 1.25, enough for the wheel with 0.25 left over.
  for (int i = 0; i < 2; ++i) JumperUI::Instance->AddBoosterProgress(0.25f);
  game().run(1.5);
  ASSERT_TRUE(JumperUI::Instance->IsBoosterUIOpen());
  EXPECT_EQ(boosters(), 1);
  kill();  // while the wheel turns, which comes again at the next start

  begin("JumperV3");
  // The wheel was paid for but not finished before the kill. It has to come again, give its prize
  // once and leave the 0.25.
  ASSERT_TRUE(game().runUntil([] { return boosters() == 2 && tower().isGameRunning; }, 20));
  EXPECT_EQ(tower().GetBoosterTokenAmount(), 0.25f);
  // A rocket is added, because the prize may have been another booster. It is used up in the
  // flight, so left is one less than the sum at this point.
  tower().ChangeBoosterAmount(Booster::JetPack, 1);
  const int left = boosters() - 1;
  JumperUI::Instance->OnPressBooster(0);
  ASSERT_TRUE(game().runUntil([] { return JumperUI::Instance->winGameUI->isOpen(); }, 40));
  const int won = stars();
  EXPECT_GE(won, shown + 3);
  kill();  // at the top of the tower

  begin("JumperV3");
  game().run(1);
  // The stars of the whole tower were already saved at the top, and this start must not add them a
  // second time.
  EXPECT_EQ(stars(), won);
  EXPECT_EQ(boosters(), left);
  EXPECT_EQ(Game::LoadSavedData(), 1);
  EXPECT_FALSE(JumperUI::Instance->IsBoosterUIOpen());
}

// Careless fingers in several towers: while the scene is uncovered, on the way up and at the top.
TEST_F(JumperTest, CarelessFingersAlwaysFindAWay) {
  begin();
  CarelessFingers fingers(*this, 7);
  const auto settled = [] { return !SceneTransitionManager::Instance->IsTransitionActive() && !findObject("AdOverlay"); };
  for (int level = 0; level < CarelessFingers::rounds(3) && !HasFailure(); ++level) {
    SCOPED_TRACE(level);
    // The towers differ from round to round: 0, 2, 4 and so on up to 18 won, and after ten rounds
    // 0 again.
    SavedData::SetInt(Game::COMPLETED_LEVELS_KEY, 2 * level % 20);
    SavedData::SetString(Game::BOOSTERS_KEY, "9|1|1");
    ASSERT_TRUE(MinigameManager::Instance->LoadMinigame(Minigame::Jumper, "", false));
    ASSERT_TRUE(runUntil([] { return Game::Instance && SceneTransitionManager::Instance->State() == TransitionState::AnimateInStart; }, 90));
    // Both buttons are pressed while the scene is still being uncovered, the moment at which
    // neither of them may leave the player stuck.
    screen().OnClickHome();
    screen().OnClickNext();
    fingers.storm(700);
    ASSERT_TRUE(runUntil(settled, 90));
    // Touches may stay off only if a window or a story is there for the player instead.
    const bool isWatched = UIManager::Instance->GetActiveWindow() || StoryTimeManager::IsPlaying();
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled() || isWatched);
    if (!Game::Instance) continue;  // the fingers have found the way home, and perhaps a story

    game().SetBoosterAmount(Booster::JetPack, 20);
    // Carries the creature to the top whatever gets in the way: an offer is closed once it has
    // stopped moving, and a rocket is started whenever the game runs. It is called again and again
    // until the win window is open.
    const auto flyOn = [] {
      const auto& offer = *screen().watchAdItemUI;
      if (offer.isOpen() && !offer.isMoving()) screen().watchAdItemUI->Close();
      if (game().isGameRunning) screen().OnPressBooster(0);
      return screen().winGameUI->isOpen();
    };
    ASSERT_TRUE(runUntil(flyOn, 120));
    fingers.storm(60);
    ASSERT_TRUE(runUntil(settled, 90));
    // The second storm may already have found a way out of the won tower, home or into another
    // one. Then there is no win window left to press in.
    if (!Game::Instance || !game().IsGameCompleted()) continue;
    // Home and Next take turns from one round to the other, so both ways out of the window are
    // tried.
    hand.tap(thing(level % 2 ? "Win window/Home" : "Win window/Next"));
    EXPECT_TRUE(runUntil([] { return SceneTransitionManager::Instance->IsTransitionActive(); }, 1));
    ASSERT_TRUE(runUntil(settled, 90));
  }
}
