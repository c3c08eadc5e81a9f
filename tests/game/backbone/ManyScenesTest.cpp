/*
 * Sends one running game through its scenes repeatedly and checks what piles up. The first test
 * counts on a saved key per scene to tell that its frame rate was measured, the second compares
 * the numbers of objects, routines, tweens and event handlers after several identical rounds. Both
 * go through `changeTo`, which waits for the end of each transition, so nothing is counted
 * halfway.
 */
#include "engine/input/Screen.h"
#include "engine/motion/Tween.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// A player who visits all scenes again and again.
class ManyScenesTest : public PlayingTest {};

TEST_F(ManyScenesTest, EachPlaceIsMeasuredOnce) {
  play("_StartScene");
  for (const std::string place : {"House", "Drawing", "HatDecoration", "Constructor", "JumperV3", "PetsRacing", "Golf"}) {
    changeTo(place);
    // The key must exist by the end of these 17 seconds, so a place that needs longer for its
    // measurement fails here.
    run(17, 0.1);
    EXPECT_TRUE(SavedData::HasKey("tracked FPS_" + place)) << place;
  }
  // The house was measured in the loop, so this visit must log that it is known already, exactly
  // once.
  changeTo("House");
  run(6);
  EXPECT_EQ(logged(LogType::Log, "FPS already tracked in 'House'"), 1);
}

TEST_F(ManyScenesTest, ManyVisitsLeaveNothingBehind) {
  play("_StartScene");
  const auto handlers = [](const auto&... events) { return std::vector<std::size_t>{events.size()...}; };
  // Looks up the instances on each call, and returns the counts in groups, so that a failed
  // comparison shows which group has grown.
  const auto counts = [&] {
    auto& transitions = *SceneTransitionManager::Instance;
    auto& touches = *TouchControls::Instance;
    return std::vector{
        std::vector{findAll<Transform>(Inactive::Include).size(), Routines::count(), Tweens::count()},
        handlers(transitions.OnSceneTransitionStateChanged, transitions.OnSceneLoadedEvent, transitions.OnSceneBlackOut),
        handlers(Scenes::activeChanged, Scenes::unloaded, Screen::sizeChanged, touches.TouchBeganEvent, touches.TouchMovedEvent,
                 touches.TouchEndedEvent),
        handlers(CameraController::OnCameraUpdate, CameraController::OnAspectRatioChange, HouseController::OnHouseControllerLoad),
        handlers(StoryTimeManager::OnStoryTimeStarted, StoryTimeManager::OnStoryTimeFinished, StoryTimeManager::OnStoryTimeUnlocked),
        handlers(CurrencyManager::OnCurrencyUpdated, HatchingUI::OnHatchingComplete, TutorialManager::OnTutorialProgress, AdServices::OnStateChange)};
  };
  std::vector<std::vector<std::size_t>> first;
  for (int visit = 0; visit < 5; ++visit) {
    changeTo("House");
    // Opens the settings and drags across the house, so that their handlers and tweens are part of
    // what must be gone later.
    hand.tap(thing("Settings button"));
    run(1);
    hand.drag({900, 200}, {300, 200});
    changeTo("_StartScene");
    run(6);
    // The baseline is taken after a full round, not at the start, since things made once and kept
    // for good are no leak. Only growth from the second round on fails.
    if (visit == 0) first = counts();
  }
  EXPECT_EQ(counts(), first);
}
