/*
 * Lets random fingers loose on the game and checks that it recovers. A round is a storm, then
 * calmDown(), which waits and closes windows, then expectCalm(), which looks for leftovers, and
 * expectEverythingWorks(), which uses the settings as a player would. That order matters, since
 * the checks for calm hold only after the windows have closed. The test's parameter chooses the
 * storm.
 */
#include "engine/input/Input.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/windows/StartUI.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

// After careless fingers all windows close, no touch is stuck, and the house works.
class TouchStormTest : public CreatureHouse, public testing::WithParamInterface<int> {
 protected:
  // Random is seeded before the creatures are placed. The same parameter goes to the fingers, so a
  // round that fails can be run again by its number.
  TouchStormTest() {
    Random::seed(static_cast<std::uint64_t>(GetParam()));
    adult("cat", {-4, 0, -2});
    adult("owl", {3, 0, -3});
    kid("dog", {0, 0, -4});
    putMilkMachine();
  }

  // Does what a player does who wants to go on: waits, and closes all open windows.
  void calmDown() {
    // A failed ASSERT leaves only this function, and the caller goes on. The test therefore asks
    // HasFailure() at the end of each round.
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive() && !findObject("AdOverlay"); }, 60));
    run(2);
    for (int i = 0; i < 5; ++i) {  // a window that is still opening can only be closed after that
      if (const auto window = UIManager::Instance->GetActiveWindow()) window->Close();
      run(2);
    }
  }

  void expectCalm() {
    EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
    EXPECT_TRUE(TouchControls::Instance->activeTouches.empty());
    EXPECT_TRUE(CanvasReferences::Instance->eventSystem->isEnabled());
    EXPECT_FALSE(findObject("Iris"));
    for (auto& window : findAll<UserInterfaceBase>()) EXPECT_FALSE(window->isOpen() || window->isMoving()) << window->object->name;
    for (auto& button : findAll<UIButtonScaler>())
      if (button->object->name != "Play button" && !button->idleAnimationEnabled) {
        // Buttons with an idle animation are left out, because their size may change while nobody
        // touches them. All others have to be back at full size, or a press was never released.
        EXPECT_NEAR(button->transform->localScale().x, 1, 0.001f) << button->object->path();
      }
    // A storm can end in another scene, and the camera and creature managers asked for here belong
    // to the house.
    if (Scenes::active() == "House") expectHouseAtRest();
  }
  static void expectHouseAtRest() {
    const auto& cameras = *CameraController::Instance;
    EXPECT_EQ(cameras.GetActiveCam(), cameras.vCamList[CameraController::Standard]) << cameras.GetActiveCam()->object->name;
    EXPECT_FALSE(HouseCreatures::Instance->isNibbetBeingDragged);
    for (auto& camera : cameras.vCamList) EXPECT_EQ(camera->transform->childCount(), 0) << "something is still held";
  }
  void expectEverythingWorks() {
    hand.tap(thing("Settings button"));
    run(1);
    EXPECT_TRUE(findObject("Sounds"));
    hand.tap(thing("Close"));
    run(1);
    EXPECT_FALSE(findObject("Sounds"));
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  }

  // Made before the constructor's body runs, and so before Random is seeded. It gets the parameter
  // itself.
  CarelessFingers fingers{*this, GetParam()};
};

TEST_P(TouchStormTest, LeavesNothingStuck) {
  run(3);
  // Odd rounds begin in the start scene and even ones in the house: 0 and 2 storm the house first,
  // 1 the start scene.
  if (GetParam() % 2) changeTo("_StartScene");
  for (int i = 0; i < 3; ++i) {
    fingers.storm(600);
    calmDown();
    expectCalm();
    expectEverythingWorks();
    // What is stuck after one storm would also spoil the next, and its messages would hide the
    // first cause.
    if (HasFailure()) return;
  }
}

INSTANTIATE_TEST_SUITE_P(Storms, TouchStormTest, testing::Range(0, CarelessFingers::rounds(4)));
