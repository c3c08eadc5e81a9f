/*
 * Opens, closes and interrupts windows in the house and checks who may be touched meanwhile. Most
 * rules are tried on bare windows from window(), whose condition state() puts into words, and the
 * others on the game's own windows. An ordinary window takes the house out of reach from the
 * moment it begins to open until it has closed. The window for decorating and the bubbles leave
 * the house within reach, and during a story windows do not change the touches at all. The tests
 * wait with run() for a movement to end, or stop in the middle of it on purpose.
 */
#include "tests/game/backbone/PlayingTest.h"

#include "engine/input/Input.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/decorating/DecorateModePopUp.h"
#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/house/windows/HouseUI.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/story/StoryTimeManager.h"

using namespace nibbets;

class WindowsTest : public PlayingTest {
 protected:
  WindowsTest() { play("House"); }
  // A window without any content, so that only the behaviour of UserInterfaceBase is tested. It
  // begins with no width and height, like one that has not grown yet.
  Ref<UserInterfaceBase> window(const std::string& name) {
    const auto object = SceneObject::create(name, thing("Canvas").transform);
    const auto made = object->add<UserInterfaceBase>();
    object->transform->setLocalScale({0, 0, 1});
    return made;
  }
  static bool touches() { return TouchControls::Instance->touchesEnabled(); }
  // A window counts as open only when it has grown fully. While it opens this gives "closed
  // moving", then "open", and after closing "closed hidden".
  static std::string state(const Ref<UserInterfaceBase>& window) {
    return std::string(window->isOpen() ? "open" : "closed") + (window->isMoving() ? " moving" : "") +
           (window->object->isActiveItself() ? "" : " hidden");
  }
};

TEST_F(WindowsTest, OneWindowIsOpenAndTheHouseOutOfReach) {
  const auto a = window("a"), b = window("b");
  a->Open();
  EXPECT_EQ(state(a), "closed moving");
  EXPECT_FALSE(touches());
  // While the window moves, the buttons on the canvas are switched off too. They come back when it
  // is open, but the house stays out of reach.
  EXPECT_FALSE(CanvasReferences::Instance->eventSystem->isEnabled());
  a->Open();  // a window that is still moving ignores this
  run(0.5);
  EXPECT_EQ(state(a), "open");
  EXPECT_TRUE(CanvasReferences::Instance->eventSystem->isEnabled());
  // Opening b closes a without a call to a->Close(). The end of a must not give the house free,
  // because b is open by then.
  b->Open();
  run(0.5);
  EXPECT_EQ(state(a) + ", " + state(b), "closed hidden, open");
  EXPECT_FALSE(touches());
  // The last child lies in front of its siblings.
  EXPECT_EQ(b->transform->siblingIndex(), b->transform->parent()->childCount() - 1);
  // Open() on a window that is already open closes it.
  b->Open();
  run(0.5);
  EXPECT_EQ(state(b), "closed hidden");
  EXPECT_TRUE(touches());
}

TEST_F(WindowsTest, AWindowThatOpensWhileTheCameraTravelsKeepsTheHouseOutOfReach) {
  const auto a = window("a");
  // The camera travels for 0.5 seconds, and the window opens meanwhile. When the journey ends, it
  // must not switch on the touches that the window has switched off.
  CameraController::Instance->ScrollTo({1.5f, 0, 0}, {}, 0.5f);
  a->Open();
  run(1);
  EXPECT_FALSE(touches());
  a->Close();
  run(0.5);
  EXPECT_TRUE(touches());
  CameraController::Instance->ScrollTo({0, 0, 0}, {}, 0.5f);
  // A closed window is hidden, so the search has to include inactive objects.
  find<DecorateModePopUp>(Inactive::Include)->Open();
  run(1);
  EXPECT_TRUE(touches()) << "walls and floors are touched through this one";
  find<DecorateModePopUp>(Inactive::Include)->Close();
  run(1);
  CameraController::Instance->ScrollTo({1.5f, 0, 0}, {}, 0.5f);
  ItemPurchasePopUp::Instance->Open({0, 0}, {}, {}, "", {});
  run(1);
  EXPECT_TRUE(touches()) << "a tap beside a bubble closes it";
}

// A window that counts as open for ever would keep links from opening the game, and hints from coming back.
TEST_F(WindowsTest, NoneOfTwoBubblesStaysTheActiveWindow) {
  CraftedItemsManager::Instance->CreateDefaultDrawing();
  const auto& drawings = HouseDrawingsController::Instance->drawingsSelectionPopUp;
  const auto& purchase = ItemPurchasePopUp::Instance;
  for (const bool isFirstClosedFirst : {true, false}) {
    SCOPED_TRACE(isFirstClosedFirst);
    purchase->Open({0, 0}, {}, {}, "", {});
    drawings->Open(0, {0, 0});
    run(1);
    // Bubbles do not close each other as ordinary windows do, so both are open here.
    ASSERT_TRUE(purchase->isOpen() && drawings->isOpen());
    // Index 0 is the purchase and 1 the drawings, which opened last. In the first round 0 closes
    // and 1 has to be the active window. In the second round 1 closes, and 0 has to become active
    // again although it is the older one.
    const Ref<UserInterfaceBase> bubbles[] = {purchase.get(), drawings};
    bubbles[isFirstClosedFirst ? 0 : 1]->Close();
    run(1);
    EXPECT_EQ(UIManager::Instance->GetActiveWindow(), bubbles[isFirstClosedFirst ? 1 : 0]);
    bubbles[isFirstClosedFirst ? 1 : 0]->Close();
    run(1);
    EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
  }
}

// A story hides the buttons, and the window for decorating shows them when it closes.
TEST_F(WindowsTest, NoButtonIsLeftOverFromAWindowThatAStoryCloses) {
  TutorialManager::Instance->tutorialStage = TutorialManager::PlayFirstMinigame;
  // The stage takes effect on the buttons only when they are enabled again.
  HouseUI::Instance->EnableUI(true);
  // After 0.1 seconds the window is still growing, after a whole second it is open. The story has
  // to close it in both cases.
  for (double wait : {0.1, 1.0}) {
    hand.tap(thing("Decorate button"));
    run(wait);
    UIManager::Instance->ShowUI(false, false);
    run(1);
    for (auto* button : {"Settings button", "Decorate button", "Shop button", "Eggs button"})
      EXPECT_FALSE(findObject(button)) << button << ", " << wait;
    // Also needed for the second round, which taps the Decorate button again.
    UIManager::Instance->ShowUI(true, false);
    EXPECT_TRUE(findObject("Decorate button"));
  }
}

TEST_F(WindowsTest, ClosingWhileItStillOpensLeavesTheHouseFree) {
  const auto a = window("a");
  a->Open();
  run(0.1);
  // Unlike Open(), which a moving window ignores, Close() has to work at any time.
  a->Close();
  run(0.5);
  EXPECT_EQ(state(a), "closed hidden");
  EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
  EXPECT_TRUE(touches());
  // The interrupted opening must leave nothing behind that would stop the next one.
  a->Open();
  run(0.5);
  EXPECT_EQ(state(a), "open");
}

TEST_F(WindowsTest, DuringAStoryWindowsLeaveTouchesAlone) {
  SceneObject::create("stories")->add<StoryTimeManager>();
  frame();
  StoryTimeManager::Instance->isStoryTimePlaying = true;
  // The story has switched the touches off. Outside of a story, closing the window would switch
  // them on again.
  TouchControls::Instance->EnableTouches(false);
  const auto a = window("a");
  a->Open();
  run(0.5);
  a->Close();
  run(0.5);
  EXPECT_FALSE(touches());
}

TEST_F(WindowsTest, TheHouseShowsWhatTheTutorialAllows) {
  // The space after "games" is part of the expected text: stage 5 gives "games " and stage 6
  // "games decorate".
  const auto shown = [&] { return std::string(findObject("Minigames button") ? "games " : "") + (findObject("Decorate button") ? "decorate" : ""); };
  for (auto& [stage, expected] : std::map<int, std::string>{{4, ""}, {5, "games "}, {6, "games decorate"}}) {
    TutorialManager::Instance->tutorialStage = static_cast<TutorialManager::TutorialStageProgress>(stage);
    HouseUI::Instance->EnableUI(true);
    EXPECT_EQ(shown(), expected);
  }
  HouseUI::Instance->EnableUI(false);
  EXPECT_FALSE(findObject("Settings button"));
}

TEST_F(WindowsTest, TheWayBackComesWithTheSettings) {
  window("another")->Open();  // the settings have to open in front of this window
  run(0.5);
  EXPECT_FALSE(findObject("Back button"));
  hand.tap(thing("Settings button"));
  run(0.6);
  ASSERT_TRUE(findObject("Back button"));
  const auto layer = [&](const char* name) { return thing(name).transform->siblingIndex(); };
  // The veil lies directly behind the settings, and the way back in front of the veil, where it
  // can be tapped.
  EXPECT_EQ(layer("Settings veil") + 1, layer("Settings"));
  EXPECT_GT(layer("Back button"), layer("Settings veil"));
  hand.tap(thing("For grown-ups"));
  run(0.6);
  hand.tap(thing("Back button"));
  // Long enough for a change of scene, as the same wait at the end of this test shows. If the
  // house is still there, the tap did nothing.
  run(4);
  EXPECT_EQ(Scenes::active(), "House") << "the question for grown-ups lies over the way back";
  hand.tap(thing("Close question"));
  run(0.6);
  hand.tap(thing("Close"));
  run(0.6);
  EXPECT_FALSE(findObject("Back button"));
  hand.tap(thing("Settings button"));
  run(0.6);
  hand.tap(thing("Back button"));
  run(4);
  EXPECT_EQ(Scenes::active(), "_StartScene");
}

// The window that closes must not switch the buttons on while the next one still grows.
TEST_F(WindowsTest, ASecondTapLeavesAWindowOpenThatTakesTheNextOnesPlace) {
  StickerBookPopUp::Instance->SetStickerButtonFlag(1);
  StickerBookPopUp::Instance->TrySetActiveStickerBookButton(true);
  const auto &album = thing("Sticker book button"), &settings = thing("Settings button");
  for (auto [first, next] : {std::pair(&album, &settings), {&settings, &album}})
    for (const double pause : {0.1, 0.15, 0.2}) {
      SCOPED_TRACE(next->name + ", after " + std::to_string(pause));
      hand.tap(*first);
      run(1);
      const auto before = UIManager::Instance->GetActiveWindow();
      hand.tap(*next);
      run(pause);
      // This finger presses the button whose window is just opening. If the button were already
      // switched on, the tap would call for the window again and close it, because a second
      // opening closes an open window.
      Input::fingerDown(1, Hand::pointOf(*next));
      run(0.15);
      Input::fingerUp(1, Hand::pointOf(*next));
      run(1);
      const auto window = UIManager::Instance->GetActiveWindow();
      ASSERT_TRUE(window && window != before);
      window->Close();
      run(1);
    }
}

TEST_F(WindowsTest, AButtonUnderAnotherFingerSpringsBack) {
  const auto held = Hand::pointOf(thing("Shop button"));
  const auto size = [&] { return thing("Shop button").transform->localScale().x; };
  // Finger 1 holds the button while the settings open over it, and is lifted only then. The button
  // shrinks to 0.8 under the finger and has to grow back although a window is in front of it.
  Input::fingerDown(1, held);
  run(0.3);
  EXPECT_NEAR(size(), 0.8f, 0.01f);
  hand.tap(thing("Settings button"));
  run(1);
  Input::fingerUp(1, held);
  run(0.5);
  EXPECT_NEAR(size(), 1, 0.01f);

  // Now the finger comes down while the settings are still open and goes up after they have
  // closed.
  Input::fingerDown(1, held + glm::vec2(1, 0));
  hand.tap(thing("Close"));
  run(0.5);
  Input::fingerUp(1, held);
  run(0.5);
  Input::fingerDown(1, held);
  run(0.3);
  HouseUI::Instance->EnableUI(false);  // as a story does when it begins
  run(0.3);
  // The button is hidden when the finger leaves it. It must not still be small when it is shown
  // again.
  Input::fingerUp(1, held);
  HouseUI::Instance->EnableUI(true);
  run(0.3);
  EXPECT_NEAR(size(), 1, 0.01f);
}
