/*
 * Opens each of seven windows in the middle of a running game and checks that taps meant for the
 * game do not press its buttons. A row of the table names a scene, tells when play has begun and
 * holds the call that brings the window. The test loads the scene, waits for play and for rewarded
 * ads, brings the window and taps its buttons while it grows. Only after the window is fully open
 * must a single tap get an answer.
 */
#include "engine/ads/AdScreen.h"
#include "engine/ui/Button.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/constructor/GameManager.h"
#include "game/minigames/constructor/LevelMapManager.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/racing/GameManager.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

namespace {

struct SuddenWindow {
  const char* name;
  const char* scene;
  std::function<bool()> isPlaying;
  std::function<void()> come;
};

void PrintTo(const SuddenWindow& window, std::ostream* out) { *out << window.name; }

bool IsBuilding() {
  const auto& site = *ConstructorMinigame::GameManager::Instance;
  // This question also acts: as long as no level is loaded it clicks the first one. The test polls
  // it until building is in progress, so the click has to depend on the missing level data, or
  // each poll would choose the level again.
  if (!site.currentLevelData) ConstructorMinigame::LevelMapManager::Instance->levels.front()->onPointerClick({});
  return site.minigameState == ConstructorMinigame::MinigameState::InProgress;
}

const SuddenWindow kWindows[] = {
    {"RaceLost", "PetsRacing", [] { return PetsRacing::GameManager::Instance->gameStarted; },
     [] { PetsRacing::GameManager::Instance->OnLoseGame(); }},
    {"RaceWon", "PetsRacing", [] { return PetsRacing::GameManager::Instance->gameStarted; },
     [] { PetsRacing::GameManager::Instance->ShowGameWinPopUp(); }},
    {"Gift", "JumperV3", [] { return JumperV3::GameManager::Instance->isGameRunning; }, [] { JumperV3::JumperUI::Instance->OpenWatchAd(); }},
    {"TowerWon", "JumperV3", [] { return JumperV3::GameManager::Instance->isGameRunning; }, [] { JumperV3::GameManager::Instance->EndGame(true); }},
    {"BallLost", "Golf", [] { return Golf::GameManager::Instance->IsBallInPlay(); }, [] { Golf::GameManager::Instance->OnBallFallIntoLava(); }},
    {"GolfWon", "Golf", [] { return Golf::GameManager::Instance->IsBallInPlay(); }, [] { Golf::GameManager::Instance->OnWinGame(); }},
    {"BuildingFinished", "Constructor", IsBuilding, [] { MinigameManager::Instance->CompleteCurrentMinigame(); }},
};

}  // namespace

// Windows that open while the player is busy with a game, and taps on and on where their buttons come to lie.
class SuddenWindowsTest : public PlayingTest, public testing::WithParamInterface<SuddenWindow> {
 protected:
  static Ref<UserInterfaceBase> window() { return UIManager::Instance->GetActiveWindow(); }
  // An advertisement, a change of scene, a closed window or a window in motion all count as an
  // answer. The check for a missing window stands before isMoving(), which would otherwise be
  // called on nothing.
  static bool hasAnswered() {
    return AdScreen::isUp() || SceneTransitionManager::Instance->IsTransitionActive() || !window() || window()->isMoving();
  }
  std::vector<glm::vec2> buttons() {
    std::vector<glm::vec2> places;
    for (auto& button : window()->object->getAllInChildren<Button>()) places.push_back(Hand::pointOf(*button->object));
    return places;
  }
};

TEST_P(SuddenWindowsTest, AnswerOnceTheyHaveBeenSeen) {
  IronSource::use<SimulatedIronSource>().script = AdScript::Asked;
  SavedData::Init();
  SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
  play(GetParam().scene);
  ASSERT_TRUE(runUntil(GetParam().isPlaying, 60));
  ASSERT_TRUE(runUntil([] { return AdServices::RewardedAdsEnabled(); }, 20));
  GetParam().come();
  ASSERT_TRUE(runUntil([] { return static_cast<bool>(window()); }, 10));
  for (std::size_t tenths = 0; tenths < 8; ++tenths) {
    // The places are asked for anew before each tap, since buttons move while the window grows.
    // The taps go round the buttons: with three of them, the eight taps hit 0, 1, 2, 0, 1, 2, 0,
    // 1.
    const auto places = buttons();  // the window still grows
    ASSERT_FALSE(places.empty());
    hand.tap(places[tenths % places.size()]);
    ASSERT_FALSE(AdScreen::isUp() || !window()) << "a tap was meant for the game, and the window has answered";
  }
  ASSERT_TRUE(runUntil([] { return window()->isOpen(); }, 0.5));
  // Nothing may have been set off by now, or the last check could not tell an answer to the
  // deliberate tap from a late one to the early taps.
  EXPECT_FALSE(hasAnswered());

  hand.tap(buttons().front());
  EXPECT_TRUE(runUntil(hasAnswered, 1));
}

INSTANTIATE_TEST_SUITE_P(Games, SuddenWindowsTest, testing::ValuesIn(kWindows), [](auto& each) { return each.param.name; });
