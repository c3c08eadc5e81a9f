#include "engine/input/Screen.h"
#include "game/backbone/TouchControls.h"
#include "game/house/CurrencyManager.h"
#include "game/minigames/constructor/Bulldozer.h"
#include "game/minigames/constructor/ConstructorWinUI.h"
#include "game/minigames/constructor/Dumpster.h"
#include "game/minigames/constructor/LevelMapManager.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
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
  static MapLevel& place(const std::string& level) {
    for (auto& candidate : map().levels)
      if (candidate->levelData->name == level) return *candidate;
    throw std::runtime_error("no level " + level);
  }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  static std::string saved() { return SavedData::GetString(LevelMapManager::LevelSavedataKey); }
  static bool isQuiet() { return !SceneTransitionManager::Instance->IsTransitionActive() && TouchControls::Instance->touchesEnabled(); }

  void open(const std::string& states = "") {
    IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
    SavedData::Init();
    if (!states.empty()) SavedData::SetString(LevelMapManager::LevelSavedataKey, states);
    play("Constructor");
    run(1);
  }
  void begin(const std::string& level) {
    place(level).onPointerClick({});
    ASSERT_TRUE(runUntil([] { return game().minigameState == State::InProgress; }, 30));
  }
  Ref<Block> put(BlockType type, glm::vec2 where) {
    const auto block = game().SpawnNewBlock(type, false);
    block->transform->setPosition({where, 0});
    return block;
  }
  bool wins() {
    return runUntil([] { return game().winUI->isOpen(); }, 10);
  }
};

// ---- Every building

class BuildingTest : public ConstructorTest, public testing::WithParamInterface<const char*> {};

TEST_P(BuildingTest, CanBeBuiltByAHandThatOnlyDragsAndTurns) {
  open();
  place(GetParam()).SetState(LevelState::Available);
  begin(GetParam());
  EXPECT_TRUE(SiteBuilder(*this).build());
  EXPECT_EQ(game().minigameState, State::Completed);
  EXPECT_EQ(place(GetParam()).GetState(), LevelState::Completed);
}

// Laid from the bottom up, as the blocks come to rest by themselves.
TEST_P(BuildingTest, StandsWhereItsOutlinesAre) {
  open();
  place(GetParam()).SetState(LevelState::Available);
  begin(GetParam());
  const auto& data = *game().currentLevelData;
  EXPECT_GE(data.rewardAmount, 3);
  for (auto& block : data.activeBlocks) {
    EXPECT_LT(std::abs(block.position.x), 5) << "neither below the column nor at the bin";
    if (std::find(data.staticBlocks.begin(), data.staticBlocks.end(), block) != data.staticBlocks.end()) continue;
    put(block.type, glm::vec2(block.position) + glm::vec2(0, 0.15f))->transform->setEuler(block.rotation);
    run(0.6);
  }
  EXPECT_TRUE(runUntil([] { return game().minigameState == State::Completed; }, 4));
}

INSTANTIATE_TEST_SUITE_P(All, BuildingTest,
                         testing::Values("stairs", "table", "letter box", "house", "mushroom", "boat", "fir", "snail", "rocket", "bridge", "elephant", "bus",
                                         "crane", "windmill", "dragon", "train", "robot", "castle", "cake", "lighthouse", "dog"),
                         [](auto& info) {
                           std::string name = info.param;
                           std::replace(name.begin(), name.end(), ' ', '_');
                           return name;
                         });
