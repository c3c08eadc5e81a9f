/*
 * The tests play the building site with simulated fingers and simulated time, from the choice of a
 * place on the street to the win window, and check the blocks, the stars and the saved street.
 * open() writes the save and starts the scene, begin() then enters a building, and blocks come
 * either from put(), straight into the site, or from fingers that take them out of the column. One
 * group of tests runs for every building file, others play on "table" or "stairs", and a last kind
 * kills the game and starts it again. The game is reached through its Instance, which is empty
 * outside the scene, so tests that leave the scene check it before they go on.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/constructor/Bulldozer.h"
#include "game/minigames/constructor/ConstructorWinUI.h"
#include "game/minigames/constructor/Dumpster.h"
#include "game/minigames/constructor/LevelEditorUI.h"
#include "game/minigames/constructor/LevelMapManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/house/Sittings.h"
#include "tools/play/SiteBuilder.h"

using namespace nibbets;
using namespace nibbets::ConstructorMinigame;
using Game = nibbets::ConstructorMinigame::GameManager;
using State = nibbets::ConstructorMinigame::MinigameState;

// The building site.
class ConstructorTest : public PlayingTest {
 protected:
  static Game& game() { return *Game::Instance; }
  static LevelMapManager& map() { return *LevelMapManager::Instance; }
  // Looks a building up by the name in its level data. An unknown name throws instead of giving
  // back null, so the test ends with the name of the building that has no place.
  static MapLevel& place(const std::string& level) {
    for (auto& candidate : map().levels)
      if (candidate->levelData->name == level) return *candidate;
    throw std::runtime_error("\"" + level + "\" has no place on the street: see \"Buildings of the building site\" in content/README.md");
  }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  static std::string saved() { return SavedData::GetString(LevelMapManager::LevelSavedataKey); }
  static bool isQuiet() { return !SceneTransitionManager::Instance->IsTransitionActive() && TouchControls::Instance->touchesEnabled(); }

  // The save must be complete before play(), because the street is built from it when the scene
  // opens. `states` holds records of the form "place;state" with '|' between them, such as
  // "0;3|1;1", where 3 is a completed building and 1 an open one. When it is empty, no record is
  // written and the street starts as for a new player. Unless a test says otherwise, there is no
  // advertisement to be had.
  void open(const std::string& states = "", AdScript ads = AdScript::NoFill) {
    IronSource::use<SimulatedIronSource>().script = ads;
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    if (!states.empty()) SavedData::SetString(LevelMapManager::LevelSavedataKey, states);
    play("Constructor");
    run(1);
  }
  // Needs the street to be open and the building to be available. A failed ASSERT leaves only this
  // helper, not the test that called it, so the steps after it still run.
  void begin(const std::string& level) {
    place(level).onPointerClick({});
    ASSERT_TRUE(runUntil([] { return game().minigameState == State::InProgress; }, 30));
  }
  // Sets a block into the site without the column or a finger. Tests keep the reference to see
  // later whether the block still exists, as it turns false once the block is destroyed.
  Ref<Block> put(BlockType type, glm::vec2 where) {
    const auto block = game().SpawnNewBlock(type, false);
    block->transform->setPosition({where, 0});
    return block;
  }
  // Puts every block of the building into its place, from the bottom up.
  void layAll() {
    const auto& data = *game().currentLevelData;
    for (auto& block : data.activeBlocks) {
      // Static blocks are listed among the active ones too, so they have to be left out here; only
      // the others are laid by the player.
      if (std::find(data.staticBlocks.begin(), data.staticBlocks.end(), block) != data.staticBlocks.end()) continue;
      // The block starts 0.15 above its outline and drops onto what lies below, instead of
      // starting inside it. The 0.6 seconds after it let it come to rest before the next one lands
      // on it.
      put(block.type, glm::vec2(block.position) + glm::vec2(0, 0.15f))->transform->setEuler(block.rotation);
      run(0.6);
    }
    // The result is not used: the callers check the state themselves, and so they report a
    // building that did not complete.
    runUntil([] { return game().minigameState == State::Completed; }, 4);
  }
  bool wins() {
    return runUntil([] { return game().winUI->isOpen(); }, 10);
  }
};

// ---- Every building

class BuildingTest : public ConstructorTest, public testing::WithParamInterface<std::string> {
 public:
  // The names come from the files and not from the running game, because the test framework asks
  // for them before any test has started a scene. A new building file is thus tested without a
  // change here, provided that its file name equals the name in its level data, by which place()
  // searches.
  static std::vector<std::string> all() {
    std::vector<std::string> names;
    for (auto& file : Files::listFiles(projectFolder() + "/content/assets/constructor", "*.json"))
      names.push_back(std::filesystem::path(file).stem().string());
    return names;
  }
};

TEST_P(BuildingTest, CanBeBuiltByAHandThatOnlyDragsAndTurns) {
  open();
  // Opens the building whatever its turn on the street is, since begin() could not enter a locked
  // one.
  place(GetParam()).SetState(LevelState::Available);
  begin(GetParam());
  EXPECT_TRUE(SiteBuilder(*this).build());
  EXPECT_EQ(game().minigameState, State::Completed);
  EXPECT_EQ(place(GetParam()).GetState(), LevelState::Completed);
}

TEST_P(BuildingTest, CanBeBuiltBesideAThumbThatRestsOnTheColumn) {
  open();
  place(GetParam()).SetState(LevelState::Available);
  begin(GetParam());
  // Finger 9 goes down on a random picture and is not lifted again, so the whole building has to
  // be finished while one block of the column is taken.
  Input::fingerDown(9, Hand::pointOf(*Random::choice(game().inventory->Pictures())->object));
  run(0.3);
  EXPECT_TRUE(SiteBuilder(*this).build());
  EXPECT_EQ(game().minigameState, State::Completed);
}

// Small children do not lift a block over those that stand there already. The building must not fall each time that they drag
// one through it.
TEST_P(BuildingTest, OutlastsAHandThatDragsStraightThroughIt) {
  open();
  place(GetParam()).SetState(LevelState::Available);
  // Both counts run over all three tries. For a building of 8 blocks `needed` becomes 24, and the
  // child may lay up to 3 * 24 + 6 = 78 blocks, which is about three for each outline.
  int needed = 0, laid = 0;
  for (int tries = 0; tries < 3; ++tries) {
    begin(GetParam());
    SiteBuilder child(*this, SiteBuilder::Way::Through);
    ASSERT_TRUE(child.build());
    ASSERT_TRUE(wins());
    needed += static_cast<int>(game().currentLevelData->activeBlocks.size());
    laid += child.laid;
    game().EndLevel(true);
    run(3);
  }
  EXPECT_LE(laid, 3 * needed + 6);  // now and then a neighbour leaves too little room, and the child begins anew
}

// The blocks are laid from the bottom up, each when the one before has come to rest.
TEST_P(BuildingTest, StandsWhereItsOutlinesAre) {
  open();
  place(GetParam()).SetState(LevelState::Available);
  begin(GetParam());
  const auto& data = *game().currentLevelData;
  EXPECT_GE(data.rewardAmount, 3);
  for (auto& block : data.activeBlocks) EXPECT_LT(std::abs(block.position.x), 5) << "neither below the column nor at the bin";
  layAll();
  EXPECT_EQ(game().minigameState, State::Completed);
}

// Test names may hold only letters, digits and underscores, so "letter box" becomes "letter_box".
// Two buildings whose names differ only in such signs would get the same test name, which the
// framework refuses. The letter is taken as unsigned char because std::isalnum is undefined for
// negative values.
INSTANTIATE_TEST_SUITE_P(All, BuildingTest, testing::ValuesIn(BuildingTest::all()), [](auto& info) {
  std::string name = info.param;
  std::ranges::replace_if(
      name, [](unsigned char letter) { return !std::isalnum(letter); }, '_');
  return name;
});

// ---- The player's hand

class SiteTest : public ConstructorTest {
 protected:
  // A fresh save is enough here, because "table" is among the buildings that are open from the
  // start.
  void SetUp() override {
    open();
    begin("table");
  }
  static glm::vec2 onScreen(glm::vec2 where) { return Camera::main()->worldToScreen({where, 0}); }
  static glm::vec2 placeOf(const Ref<Block>& block) { return block->transform->position(); }
  static auto& column() { return *game().inventory; }
  static glm::vec2 pictureOnScreen(std::size_t slot) { return onScreen(column().Pictures()[slot]->transform->position()); }
  // Moves a finger that is already down, one step a frame, and neither presses nor lifts it.
  // Counting from 1 to `steps` makes the last step land exactly on `to`. From y 0.7 to 5 in 20
  // steps, the finger rises by 0.215 a frame.
  void move(int finger, glm::vec2 from, glm::vec2 to, int steps = 20) {
    for (int i = 1; i <= steps; ++i) {
      Input::fingerMove(finger, onScreen(glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps))));
      frame();
    }
  }
};

// Two children build together, and one of them takes a block with each hand.
TEST_F(SiteTest, EachFingerHoldsItsOwnBlock) {
  const auto first = put(BlockType::Square, {-3, 0.7f}), second = put(BlockType::Square, {3, 0.7f});
  run(1);
  Input::fingerDown(1, onScreen(placeOf(first)));
  Input::fingerDown(2, onScreen(placeOf(second)));
  Input::fingerDown(3, pictureOnScreen(2));
  frame();
  // The third block exists as soon as its picture is pressed, before the finger has moved, and it
  // is the last in the list because it was added last.
  ASSERT_EQ(game().activeBlocks.size(), 3u);
  const auto third = game().activeBlocks.back();
  move(2, {3, 0.7f}, {3, 5});
  move(3, {8, 4}, {5.5f, 4});
  move(1, {-3, 0.7f}, {-3, 5});
  run(0.2);
  for (auto& block : {first, second, third}) EXPECT_GT(placeOf(block).y, 3.5f);
  // Finger 4 touches a block that finger 1 holds already. When it lifts, the block must stay up
  // with finger 1, while the second block, whose own finger lifts, must fall.
  Input::fingerDown(4, onScreen(placeOf(first)));
  frame();
  Input::fingerUp(4, onScreen({3, 3}));
  Input::fingerUp(2, onScreen({3, 5}));
  run(2);
  EXPECT_LT(placeOf(second).y, 1);
  EXPECT_GT(placeOf(first).y, 4.5f) << "somebody else's finger does not let it go";
  // Only fingers 1 and 3 are still down here. A cancelled touch has to let its block fall just as
  // a lifted one does.
  Input::cancelFingers();
  run(2);
  EXPECT_LT(placeOf(first).y, 1);
  EXPECT_LT(placeOf(third).y, 1.5f);
  // A block follows to the middle of the world, too, and comes down when its touch is forgotten instead of ended.
  Input::fingerDown(4, onScreen(placeOf(first)));
  frame();
  move(4, {-3, 0.7f}, {0.2f, 0.2f});
  move(4, {0.2f, 0.2f}, {0, 6});
  EXPECT_NEAR(placeOf(first).x, 0, 0.4f);
  TouchControls::Instance->ClearAllTouches();
  // The touch was forgotten a line earlier, so this release comes for a finger that the game no
  // longer knows, and the block must come down all the same.
  Input::fingerUp(4, onScreen({0, 6}));
  run(2);
  EXPECT_LT(placeOf(first).y, 1);
}

TEST_F(SiteTest, AThumbThatRestsOnTheColumnStopsNobodyAndGivesItsBlockBack) {
  // The thumb lies 30 pixels beside the middle of the picture and does not move, so what happens
  // to its block comes from the press alone.
  const auto thumb = pictureOnScreen(1) + glm::vec2(30, 0);
  Input::fingerDown(9, thumb);
  run(3);
  const auto type = game().activeBlocks.front()->Type();
  Input::fingerDown(1, pictureOnScreen(3));
  frame();
  move(1, {8, 4}, {0, 4});
  Input::fingerUp(1, onScreen({0, 4}));
  run(2);
  ASSERT_EQ(game().activeBlocks.size(), 2u);
  EXPECT_NEAR(placeOf(game().activeBlocks.back()).x, 0, 0.5f);
  Input::fingerUp(9, thumb);
  run(1);
  // Of the two blocks only the one that finger 1 carried away remains. The thumb's block is no
  // longer active, and its slot shows the same type as before.
  EXPECT_EQ(game().activeBlocks.size(), 1u);
  EXPECT_EQ(column().Pictures()[1]->Type(), type);
}

// Three hands carry blocks out of the column, over the site, into the bin and back into the column.
TEST_F(SiteTest, ManyHandsGetABlockEachAndLeaveNoneOver) {
  // The map holds the place in the world of each finger that is down. A finger without an entry is
  // up, and the next time it is drawn it presses something; a finger with an entry is moved and
  // lifted.
  std::map<int, glm::vec2> hands;
  // A block that another finger drags is left out, because a second press on it would get no block
  // of its own and the check after the press would fail.
  const auto isInReach = [](auto& block) {
    return std::abs(placeOf(block).x) < 6 && placeOf(block).y < 9 && !TouchControls::Instance->IsDraggingObject(block);
  };
  const auto somethingToTake = [&] {
    std::vector<glm::vec2> places;
    for (auto& picture : column().Pictures())
      if (picture->object->isActiveItself()) places.emplace_back(picture->transform->position());
    for (auto& block : game().activeBlocks)
      if (isInReach(block)) places.push_back(placeOf(block));
    return Random::choice(places);
  };
  for (int i = 0; i < 600; ++i) {
    // The first 300 rounds run at 60 frames a second, the others at 20, where touches and physics
    // come in coarser steps.
    const double seconds = i < 300 ? 1.0 / 60 : 0.05;
    const int finger = Random::range(1, 4);
    if (const auto place = hands.find(finger); place != hands.end()) {
      for (int step = 0; step < 5; ++step) {
        // Each step goes 0.4 of the way to a new random place. From x = 0 towards x = 5 the finger
        // comes to 2, so it wanders instead of jumping across the site.
        place->second = glm::mix(place->second, glm::vec2(Random::range(-9.0f, 9.0f), Random::range(1.0f, 9.0f)), 0.4f);
        Input::fingerMove(finger, onScreen(place->second));
        frame(seconds);
      }
      Input::fingerUp(finger, onScreen(place->second));
      hands.erase(place);
    } else {
      const auto point = onScreen(hands[finger] = somethingToTake());
      Input::fingerDown(finger, point);
      frame(seconds);
      EXPECT_TRUE(TouchControls::Instance->GetClosestTouch(point)->dragObject) << "at " << hands[finger].x << ", " << hands[finger].y;
    }
    run(0.1, seconds);
  }
  for (auto& [finger, place] : hands) Input::fingerUp(finger, onScreen(place));
  run(4);
  // A block that is held has another gravity scale, so a value of 1 after all fingers are up shows
  // that it was let go.
  for (auto& block : game().activeBlocks) EXPECT_EQ(block->GetRigidBody()->gravityScale, 1) << "still held";
  ASSERT_EQ(column().Pictures().size(), 5u);
  for (auto& picture : column().Pictures()) EXPECT_TRUE(picture->object->isActiveItself());
  EXPECT_FALSE(game().dumpster->animator->getBool("appear"));
}

// At 20 frames a second the game sees a quick finger in few places, and the last one comes together with the release. The block goes
// all the way, also to a place beside other blocks, where it has to push.
TEST_F(SiteTest, ABlockFollowsAQuickSwipeToItsEnd) {
  put(BlockType::Square, {4.5f, 0.7f});
  for (const float to : {0.f, 2.6f})
    for (const int seen : {0, 1, 2}) {
      const auto block = put(BlockType::Square, {-4, 0.7f});
      run(1);
      const glm::vec2 from = placeOf(block), end(to, 1.2f);
      Input::fingerDown(0, onScreen(from));
      frame(0.05);
      for (int i = 1; i <= seen; ++i) {
        Input::fingerMove(0, onScreen(glm::mix(from, end, static_cast<float>(i) / static_cast<float>(seen + 1))));
        frame(0.05);
      }
      Input::fingerUp(0, onScreen(end));
      run(1.5, 0.05);
      EXPECT_NEAR(placeOf(block).x, to, 0.35f) << seen << " places seen on the way";
      // Without this the block would lie at the end of the next swipe and stand in its way. The
      // one at 4.5 stays for all six swipes.
      game().DestroyBlock(block);
    }
}

TEST_F(SiteTest, NoBlockLeavesTheSiteHoweverWildlyOthersAreDragged) {
  // Two rows of six, at heights 1 and 3 and from x = -5 to 5. Block 7, for example, goes to column
  // 1 and row 1, which is x = 1 * 2 - 5 = -3 and y = 3. The division of i by 6 has to stay a
  // whole-number one, or the rows would become a slope.
  for (int i = 0; i < 12; ++i) put(static_cast<BlockType>(i % kBlockTypes), {static_cast<float>(i % 6) * 2 - 5, 1 + 2 * static_cast<float>(i / 6)});
  run(2);
  const auto anywhere = [] { return glm::vec2(Random::range(-11.0f, 11.0f), Random::range(-3.0f, 10.0f)); };
  for (int i = 0; i < 150; ++i) {
    const auto from = placeOf(Random::choice(game().activeBlocks)), to = anywhere();
    Input::fingerDown(0, onScreen(from));
    frame();
    move(0, from, to, 3);
    move(0, to, {Random::range(-5.0f, 6.5f), Random::range(-1.0f, 9.0f)}, 4);  // a place between the bin and the column
    run(0.1);
    Input::cancelFingers();
    frame();
  }
  run(4);
  const auto view = Camera::main()->view();
  ASSERT_GE(game().activeBlocks.size(), 6u);  // some blocks came out of the column, and the bin removed those that fell into it
  for (auto& block : game().activeBlocks) {
    EXPECT_GT(placeOf(block).x, view.lower().x);
    EXPECT_LT(placeOf(block).x, view.upper().x);
    EXPECT_GT(placeOf(block).y, 0);
  }
}

TEST_F(SiteTest, ATurnThatIsCutOffCounts) {
  hand.tap(thing("Turn button"));
  run(0.4);
  hand.tap(thing("Turn button"));
  // The picture is taken right after the second tap, while the column is still turning. Each tap
  // is worth 45 degrees, so the block must come out at the full 90 and not at the angle that the
  // picture had reached. The later turn brings the pictures to 135.
  Input::fingerDown(0, pictureOnScreen(0));
  frame();
  ASSERT_EQ(game().activeBlocks.size(), 1u);
  const auto block = game().activeBlocks.front();
  EXPECT_NEAR(block->transform->euler().z, 90, 0.1f);
  EXPECT_EQ(column().Pictures().size(), 5u);
  run(0.5);
  column().RotateInventoryBlocks();
  run(0.3);
  EXPECT_NEAR(column().Pictures()[0]->transform->localEuler().z, 135, 0.1f) << "and the button still works";
  // A block that goes back into the column keeps its rotation, and the block at the top makes room for it.
  move(0, {8, 2}, {0, 4});
  run(0.5);
  const auto back = column().Pictures()[2]->transform->position();
  move(0, {0, 4}, glm::vec2(back) + glm::vec2(-0.2f, 0));
  // While the block hovers over the third slot, the top picture is hidden, so that the column has
  // five again once the block is let go. The block then keeps its 90 degrees among pictures that
  // stand at 135.
  EXPECT_FALSE(column().Pictures()[4]->object->isActiveItself());
  const auto type = block->Type();
  Input::fingerUp(0, onScreen(back));
  run(0.5);
  EXPECT_FALSE(block);
  ASSERT_EQ(column().Pictures().size(), 5u);
  EXPECT_EQ(column().Pictures()[2]->Type(), type);
  EXPECT_NEAR(column().Pictures()[2]->transform->localEuler().z, 90, 0.1f);
}

TEST_F(SiteTest, TheBinEatsWhatIsLetGoThere) {
  const auto block = put(BlockType::Square, {-2, 0.7f});
  run(1);
  hand.drag(onScreen({-2, 0.7f}), onScreen({-8.2f, 1.2f}), 0.6);
  EXPECT_TRUE(runUntil([&] { return !block; }, 0.5));
  EXPECT_TRUE(game().activeBlocks.empty());
  run(1);
  EXPECT_FALSE(game().dumpster->animator->getBool("appear"));
}

// ---- Winning

TEST(BlockTurns, CountAsFarAsTheShapeShowsThem) {
  // The last argument is the angle after which the shape looks the same again, and the result is
  // the shortest way round. A square at 88 degrees is 2 short of looking unturned, and 358 is 2
  // short of four quarter turns. A shape that repeats only after 360 can be off by 180, and with a
  // period of 1 a whole number of degrees counts as no turn.
  EXPECT_EQ(Game::TurnBetween(2, 0, 90), 2);
  EXPECT_EQ(Game::TurnBetween(88, 0, 90), 2);
  EXPECT_NEAR(Game::TurnBetween(358, 0, 90), 2, 1e-3f);
  EXPECT_EQ(Game::TurnBetween(180, 0, 360), 180);
  EXPECT_EQ(Game::TurnBetween(77, 0, 1), 0);
}

// A block that lands shakes the others, which must not make their outlines sound again.
TEST_F(ConstructorTest, AnOutlineRingsOnceForItsBlock) {
  for (const char* building : {"castle", "robot", "crane"}) {
    // Only the first building starts the game; for the others the scene is opened anew within the
    // running game.
    if (Game::Instance)
      changeTo("Constructor");
    else
      open();
    place(building).SetState(LevelState::Available);
    begin(building);
    // The counter is set to 0 after begin(), so that only the sounds of this building count. The
    // cast relies on the tests running with the silent output.
    auto& rings = static_cast<SilentOutput&>(Audio::output()).starts["outline-filled"];
    rings = 0;
    layAll();
    EXPECT_EQ(game().minigameState, State::Completed);
    EXPECT_EQ(rings, static_cast<int>(game().currentLevelData->activeBlocks.size())) << building;
  }
}

// A child whom nobody has told anything. It takes any block, misses the outline by up to half a block, and then drags blocks
// that lie astray towards an outline.
class HastyHandTest : public ConstructorTest {
 protected:
  static glm::vec2 placeOf(const Component& thing) { return thing.transform->position(); }
  // A block is astray when it is not static and no completed outline lies within targetPrecision
  // of it. The outline's own state is part of the test, so a block that lies in the right place
  // but has not filled its outline counts as astray too.
  static bool isAstray(const Ref<Block>& block) {
    return !block->IsStatic() && std::ranges::none_of(game().targetBlocks, [&](auto& target) {
      return target->Completed && glm::distance(placeOf(*block), placeOf(*target)) < game().targetPrecision;
    });
  }
  // Needs at least one outline that is still open, as there would be nothing to choose from
  // otherwise. The caller sees to that by dragging only while the building is in progress.
  static glm::vec2 anyOutline() {
    std::vector<glm::vec2> open;
    for (auto& target : game().targetBlocks)
      if (target->object->isActiveItself() && !target->Completed) open.push_back(placeOf(*target));
    return Random::choice(open);
  }
  void dragABlock() {
    const auto onScreen = [](glm::vec2 where) { return glm::vec2(Camera::main()->worldToScreen({where, 0})); };
    const auto astray = std::ranges::find_if(game().activeBlocks, isAstray);
    // A stray block comes before a new one from the column, so the hand clears up its earlier
    // misses instead of heaping up more blocks.
    const auto from = astray != game().activeBlocks.end() ? placeOf(**astray) : placeOf(*Random::choice(game().inventory->Pictures()));
    // The miss goes further up than down, from -0.2 to 0.8, as a block let go above its outline
    // can still fall into it.
    const glm::vec2 beside{Random::range(-0.5f, 0.5f), Random::range(-0.2f, 0.8f)};
    hand.drag(onScreen(from), onScreen(anyOutline() + beside), Random::range(0.3f, 1.0f));
    run(1.5);
  }
};

TEST_F(HastyHandTest, FinishesTheFirstBuilding) {
  constexpr int kTries = 10, kMostDrags = 12;
  open();
  int built = 0;
  for (int i = 0; i < kTries; ++i) {
    begin("stairs");
    for (int drags = 0; drags < kMostDrags && game().minigameState == State::InProgress; ++drags) dragABlock();
    built += game().minigameState == State::Completed;
    game().EndLevel(true);
    run(3);
  }
  // The hand is random, so 8 buildings out of 10 are enough. Each try may take 12 drags, and one
  // that runs out of them simply does not count.
  EXPECT_GE(built, 0.8 * kTries);
}

// The building is saved and paid as soon as it stands, so the game may be closed at any moment after that.
TEST_F(SiteTest, ABuildingIsPaidAndRememberedAtOnce) {
  const int before = stars();
  ASSERT_TRUE(SiteBuilder(*this).build());
  // The first completion of "table" pays 3 stars, and building it again pays 1, which makes the 4
  // at the end. The stars and the record "1;3" must be there before the win window opens.
  EXPECT_EQ(stars(), before + 3);
  EXPECT_NE(saved().find("|1;3|"), std::string::npos);
  EXPECT_FALSE(game().winUI->isOpen()) << "the blocks still swell";
  ASSERT_TRUE(wins());
  EXPECT_EQ(game().winUI->collectedBoltsText->text(), "x3");
  game().winUI->OnPressNextLevel();
  ASSERT_TRUE(runUntil([] { return game().mapUI->isActiveItself() && !game().winUI->isOpen(); }, 5));
  begin("table");
  ASSERT_TRUE(SiteBuilder(*this).build());
  EXPECT_EQ(stars(), before + 4);
}

TEST_F(SiteTest, HomeFromTheWinWindowKeepsTheBuilding) {
  MinigameManager::Instance->CompleteCurrentMinigame();  // a tester completes the building by a cheat
  ASSERT_TRUE(wins());
  EXPECT_FALSE(game().homeButton->isActiveItself()) << "the window has its own";
  hand.tap(*game().winUI->transform->find("Home")->object);
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "House"; }, 30));
  EXPECT_NE(saved().find("|1;3|"), std::string::npos);
}

class SiteSittings : public Sittings {
 protected:
  // Starts a new sitting of the game and enters a building. The wait is outside the loop, so a
  // name that is not on the street fails there, since nothing was clicked.
  void come(const char* level = "stairs") {
    begin("Constructor", [] { SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult); });
    game().run(1);
    for (auto& candidate : LevelMapManager::Instance->levels)
      if (candidate->levelData->name == level) candidate->onPointerClick({});
    ASSERT_TRUE(game().runUntil([] { return Game::Instance->minigameState == State::InProgress; }, 90));
  }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
};

TEST_F(SiteSittings, ABuildingIsPaidOnceWheneverTheGameIsKilled) {
  come();
  ASSERT_TRUE(SiteBuilder(game()).build());
  game().frame();
  // The first sitting ends after the payment but before the window. The second finds the 3 stars,
  // builds again for 1 more and ends with the window open, and the third must still find 4: the
  // window pays nothing itself, and nothing is paid again at the start.
  kill();  // while the blocks still swell

  come();
  EXPECT_EQ(stars(), 3);
  ASSERT_TRUE(SiteBuilder(game()).build());
  ASSERT_TRUE(game().runUntil([] { return Game::Instance->winUI->isOpen(); }, 10));
  EXPECT_EQ(stars(), 4) << "built again";
  kill();  // while the win window is open

  come("table");
  EXPECT_EQ(stars(), 4);
}

// ---- Covers at the worst moment

TEST_F(ConstructorTest, ABulldozerThatStartsWhileALevelOpensLeavesItPlayable) {
  // The moments are spread over the time in which the level opens. Afterwards the bulldozer must
  // be gone and the right wall solid again, and the building must still be possible to finish.
  for (double moment : {0.1, 0.45, 0.7, 0.95}) {
    if (!Game::Instance) open();
    place("table").onPointerClick({});
    run(moment);
    game().bulldozer->DriveBy();
    run(8);
    EXPECT_EQ(game().minigameState, State::InProgress) << moment;
    EXPECT_FALSE(game().bulldozer->IsDriving());
    EXPECT_TRUE(game().rightWallCollider->isEnabled());
    EXPECT_TRUE(SiteBuilder(*this).build());
    ASSERT_TRUE(wins());
    game().EndLevel(true);
    run(3);
  }
}

TEST_F(ConstructorTest, ThereIsAlwaysAWayOnAndAWayHome) {
  const std::vector<std::function<void()>> presses{[] { game().ExitMiniGame(); }, [] { game().EndLevel(true); },
                                                   [] { place("stairs").onPointerClick({}); }, [] { game().bulldozer->DriveBy(); }};
  // The order has to begin sorted, because std::next_permutation stops when it comes round to the
  // sorted one. That gives all 24 orders of the four presses.
  std::vector<int> order{0, 1, 2, 3};
  do {
    if (!Game::Instance) Scenes::active().empty() ? open() : changeTo("Constructor");
    begin("stairs");
    const double pause = 0.05 + 0.3 * Random::unit();
    for (int press : order) {
      // An earlier press may already have led out of the mini-game, and then the remaining ones
      // have nothing to act on. As every order holds the way home, each must end in the house with
      // touches enabled.
      if (Game::Instance) presses[static_cast<std::size_t>(press)]();
      run(pause);
    }
    ASSERT_TRUE(runUntil([] { return Scenes::active() == "House" && isQuiet(); }, 30)) << testing::PrintToString(order);
  } while (std::next_permutation(order.begin(), order.end()) && !HasFailure());
}

// ---- The street

TEST_F(ConstructorTest, ThreeBuildingsAreOpenBesideThoseForAnAdvertisement) {
  // Building 0 is completed, so 3 opens to make three open ones with 1 and 2, and the 2 of
  // building 4 falls back to 0. Building 20 stays open but does not count among the three.
  open("0;3|1;1|2;1|3;0|4;2|20;1");
  for (const std::string record : {"0;3", "1;1", "2;1", "3;1", "4;0", "20;1", "5;0"})
    EXPECT_THAT('|' + saved() + '|', testing::HasSubstr('|' + record + '|'));
  for (const char* locked : {"mushroom", "cake"}) {  // a building that only opens for an advertisement stays locked, since there is none
    place(locked).onPointerClick({});
    run(1);
    EXPECT_TRUE(game().mapUI->isActiveItself()) << locked;
  }
}

// Two fingers on the street: one holds a building while the other one opens another building, and the map disappears below both.
TEST_F(ConstructorTest, AHeldBuildingHasItsSizeAgainWhenThePlayerComesBack) {
  open("0;1|1;1");
  Input::fingerDown(1, Hand::pointOf(*place("stairs").object));
  run(0.3);
  const auto size = [] { return place("stairs").buttonImage->transform->localScale().x; };
  ASSERT_LT(size(), 0.5f);
  begin("table");
  // The finger lifts while the map is hidden, so the building does not get the release in the
  // usual way and must get its size back by other means.
  Input::fingerUp(1, {100, 100});
  run(0.3);
  game().EndLevel(true);
  ASSERT_TRUE(runUntil([] { return game().mapUI->isActiveInHierarchy(); }, 5));
  EXPECT_EQ(size(), 1);
}

// Nothing may stay closed for good where the game shows no advertisements.
TEST_F(ConstructorTest, InThePaidEditionEveryBuildingOpensInItsTurn) {
  prepare([] { settings().bundleIdentifier = "com.example.nibbets.full"; });
  // No advertisement is available in this test, so "dog" can only open because the edition needs
  // none.
  open("0;3|1;3|2;3|3;3|4;3|20;0");
  EXPECT_FALSE(place("dog").adLockImage->object->isActiveItself());
  begin("dog");
}

TEST_F(ConstructorTest, AnAdvertisementOpensABuildingBesideTheThree) {
  open("", AdScript::Completed);
  place("cake").onPointerClick({});
  EXPECT_FALSE(TouchControls::Instance->touchesEnabled());
  ASSERT_TRUE(runUntil([] { return game().minigameState == State::InProgress; }, 90));
  // The three ordinary buildings stay open and building 3 stays closed, so the one that the
  // advertisement opened, number 18, takes no place among the three.
  EXPECT_EQ(saved().substr(0, 15), "0;1|1;1|2;1|3;0");
  EXPECT_NE(saved().find("|18;1|"), std::string::npos);
  EXPECT_TRUE(isQuiet());
}

class DamagedStreetTest : public ConstructorTest, public testing::WithParamInterface<const char*> {};

TEST_P(DamagedStreetTest, LosesOnlyWhatIsDamaged) {
  // The damaged record stands between two good ones, and both must survive it. The values lack a
  // separator, hold letters, give a state or a place out of range, or have a number too long for
  // 64 bits.
  open("1;3|" + std::string(GetParam()) + "|3;3");
  EXPECT_EQ(place("table").GetState(), LevelState::Completed);
  EXPECT_EQ(place("house").GetState(), LevelState::Completed);
  EXPECT_EQ(place("stairs").GetState(), LevelState::Available);
  begin("stairs");
}

INSTANTIATE_TEST_SUITE_P(Noise, DamagedStreetTest, testing::Values("", "0", "x;y", "0;-1", "0;7", "99;3", "0;99999999999999999999", ";;;"));

// With a repaired file the building that the player has made is there again.
class DamagedLevelTest : public ConstructorTest, public testing::WithParamInterface<const char*> {};

TEST_P(DamagedLevelTest, OnlyThatBuildingIsClosed) {
  // The broken file has to be in place before the scene opens, and the error has to be expected
  // before then too, as it is logged during the opening.
  prepare([] { Content::put("assets/constructor/table.json", GetParam()); });
  expectError("table");
  open("0;3|1;3|2;1");
  EXPECT_EQ(place("house").GetState(), LevelState::Available);
  begin("letter box");
  game().OnWinGame();
  // Winning another building writes the whole street again. The record of "table" must be carried
  // over although its level could not be read, or the player would lose it.
  EXPECT_NE(("|" + saved() + "|").find("|1;3|"), std::string::npos) << saved();
}

INSTANTIATE_TEST_SUITE_P(Files, DamagedLevelTest,
                         testing::Values("", "{\"type\": ", "[]", R"({"type": "LevelData", "name": "table"})",
                                         R"({"type": "LevelData", "name": "table", "activeBlocks": [{"type": "Sphere"}]})"));

TEST_F(ConstructorTest, APlaceThatTheMapForgetsIsLogged) {
  prepare([] {
    auto scene = Files::readText(projectFolder() + "/content/scenes/Constructor.json");
    const std::string first = "\"Place stairs\", ";  // in "levels"
    // Only the first occurrence is taken out, and the place itself stays in the scene. If the text
    // is not found, erase() throws, so a change in the layout of the scene file cannot pass
    // unnoticed.
    Content::put("scenes/Constructor.json", scene.erase(scene.find(first), first.size()));
  });
  expectError("\"Place stairs\" is not among the \"levels\" of \"Map\"");
  open();
}

// ---- The level editor

TEST_F(ConstructorTest, ALevelIsSavedAsItLies) {
  open();
  const auto editor = find<LevelEditor>(Inactive::Include);
  const auto list = find<LevelEditorUI>(Inactive::Include);
  editor->object->setActive(true);
  const LevelEditor::Layout layout{
      {{BlockType::Square, {2, -1, 0}, {0, 0, 90}}}, {{BlockType::Circle, {4, 1, 0}, {}}}, {{BlockType::Square, {6, 0.7f, 0}, {}}}};
  editor->SpawnLoadedBlocks(layout);
  const auto lies = editor->SerializeTargetBlockData();
  ASSERT_EQ(lies.active.size(), 1u);
  // The layout is moved as a whole to the middle. It reaches from x = 2 to 6, so 4 is taken off:
  // the active block comes to -2 and the fixed one, the last in the layout, to 2.
  EXPECT_NEAR(lies.active[0].position.x, -2, 1e-3f);
  EXPECT_NEAR(lies.active[0].position.y, 2, 1e-3f) << "out of the ground";
  EXPECT_NEAR(lies.fixed.at(0).position.x, 2, 1e-3f);
  list->OpenSettings();
  run(0.2);
  const auto levels = list->levelDataList.size();
  ASSERT_EQ(levels, BuildingTest::all().size());
  const auto rows = list->saveHolderGO->object->getAllInChildren<LevelSaveSlot>();
  const auto row = rows.back();
  // From here on levels are saved in the test's folder and not among the project's own. The list
  // has to be filled first, as it is compared with the project's files above.
  Content::setFolder(folder / "content");
  // An empty name and names that lead to another folder are refused. Each attempt must log its own
  // error, and the list must not grow.
  for (const char* name : {"", "..", "../../tower", "a/b"}) {
    row->slotNameField->setText(name);
    expectError("cannot be the name of a level");
    list->SaveLevelData(row);
  }
  EXPECT_EQ(list->levelDataList.size(), levels);
  row->slotNameField->setText("tower");
  list->SaveLevelData(row);
  ASSERT_EQ(list->levelDataList.size(), levels + 1);
  // The saved level is itself the one match, so a count above 1 would mean that its id was already
  // taken.
  EXPECT_EQ(std::ranges::count(list->levelDataList, list->levelDataList.back()->id, [](auto& level) { return level->id; }), 1);
  EXPECT_EQ(list->levelDataList.back()->activeBlocks, editor->SerializeTargetBlockData().active);
  EXPECT_EQ(Json::parse(Files::readText(LevelSaveSlot::AssetPath("tower")))["staticBlocks"].size(), 1u);
}

TEST_F(ConstructorTest, TheMouseLaysFixesAndTakesAwayBlocks) {
  open();
  const auto editor = find<LevelEditor>(Inactive::Include);
  editor->object->setActive(true);
  frame();
  // The point is worked out once, and all clicks go there, so each later click meets the block
  // that the first one laid. The middle button leads it from active to fixed, to disabled and back
  // to active; the right one removes it.
  const auto at = glm::vec2(Camera::main()->worldToScreen({0, 0.7f, 0}));
  const auto click = [&](MouseButton button) {
    Input::mouseDown(button, at);
    frame();
    Input::mouseUp(button, at);
    run(1);
  };
  click(MouseButton::Left);
  EXPECT_EQ(editor->SerializeTargetBlockData().active.size(), 1u);
  click(MouseButton::Middle);
  EXPECT_EQ(editor->SerializeTargetBlockData().fixed.size(), 1u);
  click(MouseButton::Middle);
  EXPECT_EQ(editor->SerializeTargetBlockData().disabled.size(), 1u);
  click(MouseButton::Middle);
  EXPECT_EQ(editor->SerializeTargetBlockData().active.size(), 1u);
  click(MouseButton::Right);
  EXPECT_EQ(editor->BlockCount(), 0u);
}

// ---- Whatever else children do

TEST_F(ConstructorTest, CarelessFingersAlwaysFindAWay) {
  open();
  CarelessFingers fingers(*this, 5);
  for (int i = 0; i < CarelessFingers::rounds(6) && !HasFailure(); ++i) {
    fingers.storm(900);
    // Fingers that are still down would go on holding blocks, and the checks below expect every
    // block to be at rest. The fingers may also have left the mini-game, so it is opened again
    // once the transition is over.
    Input::cancelFingers();
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 90));
    if (!Game::Instance) changeTo("Constructor");
    run(5);
    EXPECT_TRUE(isQuiet());
    // Either the street is shown or a level is under way. A hidden map while the game still waits
    // for a choice would leave the player with nothing to press.
    EXPECT_TRUE(game().mapUI->isActiveItself() || game().minigameState != State::LevelSelect);
    for (auto& block : game().activeBlocks) EXPECT_LT(glm::length(block->GetRigidBody()->velocity), 0.1f);
  }
}
