/*
 * Taps on things in the running house and checks which bubble or window is open afterwards, above
 * all when taps come fast or a second finger rests on the screen. The constructor writes a saved
 * game and then starts the house with it. `cases()` pairs each thing with the bubble it opens, and
 * most tests loop over these pairs: `look()` brings the thing into view, `hand` taps it, and
 * `closeBy()` clears the screen for the next round. The managers and windows are shared through
 * their `Instance`, so a window left open would disturb the rounds after it.
 */
#include "engine/ads/AdScreen.h"
#include "engine/input/Input.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/house/windows/HouseWatchAdUI.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The speech bubbles beside boxes, stories and frames, for a player without a paw and with small hands.
class BubbleTouchTest : public PlayingTest {
 protected:
  // The records have to be complete before `play()`, because the house starts from them.
  BubbleTouchTest() {
    SavedData::Init();
    SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame);
    // `friend` is a keyword, hence the underscore.
    for (const char* friend_ : {"Unlocked_Animal_cat", "Unlocked_Animal_dog"}) SavedData::SetInt(friend_, AnimalManager::Adult);
    SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
    SavedData::SetString("Story_Played", "1|1");
    play("House");
    CraftedItemsManager::Instance->CreateDefaultDrawing();
  }
  // `name` goes into failure messages. `thing` can be empty if no star was found, so it has to be
  // checked before use.
  struct Case {
    std::string name;
    Ref<SceneObject> thing;
    Ref<UserInterfaceBase> bubble;
  };
  // Not a mere list: each call also selects the lamp's box and switches it on, so that there is a
  // box to tap. It needs the running house. The box and the star share one bubble.
  static std::vector<Case> cases() {
    const auto star = HintManager::Instance->GetStoryHint("4ThePicnic");
    const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::NURSERY_LAMP_TAG);
    box->isSelected = true;
    box->setActive(true);
    return {
        {"a box", box->object, ItemPurchasePopUp::Instance.get()},
        {"a story's star", star ? star->object : Ref<SceneObject>(), ItemPurchasePopUp::Instance.get()},
        {"an empty frame", HouseDrawingsController::Instance->GetSlotByIndex(1)->object, HouseDrawingsController::Instance->drawingsSelectionPopUp}};
  }
  // Moves the view sideways only, and lets the camera follow before anyone works out where the
  // thing lies on the screen.
  void look(const SceneObject& thing) {
    const auto view = findObject("Standard view")->transform;
    view->setPosition({thing.transform->position().x, view->position().y, view->position().z});
    run(0.1);
  }
  // The second of waiting lets the bubble close completely, so the next round starts without one.
  void closeBy(const Case& one) {
    hand.tap({640, 20});
    run(1);
    EXPECT_FALSE(one.bubble->isOpen()) << "a tap beside " << one.name << " closes its bubble";
  }
};

TEST_F(BubbleTouchTest, ABubbleStaysOpenBesideARestingThumb) {
  for (auto& one : cases()) {
    SCOPED_TRACE(one.name);
    ASSERT_TRUE(one.thing);
    look(*one.thing);
    // Finger 1 stays down while `hand` taps with another one.
    Input::fingerDown(1, {20, 20});
    run(0.2);
    hand.tap(*one.thing);
    run(1);
    EXPECT_TRUE(one.bubble->isOpen());
    // A resting thumb shifts a little, here by less than 5 units. Neither this nor lifting it may
    // count as a tap beside the bubble.
    Input::fingerMove(1, {24, 22});
    run(0.2);
    Input::fingerUp(1, {24, 22});
    run(0.5);
    EXPECT_TRUE(one.bubble->isOpen());
    closeBy(one);
  }
}

TEST_F(BubbleTouchTest, ASecondQuickTapStartsNothing) {
  for (auto& one : cases())
    for (const double pause : {0.02, 0.1, 0.2, 0.3, 0.4}) {
      SCOPED_TRACE(one.name + ", after " + std::to_string(pause));
      look(*one.thing);
      // Worked out once, so the second tap hits the same point of the screen, even if a button of
      // the bubble lies there by then.
      const auto place = Hand::pointOf(*one.thing);
      hand.tap(place);
      run(pause);
      hand.tap(place);
      run(1.5);
      // The second tap may neither press a button of the bubble, which could start an ad or a
      // change of scene, nor close the bubble.
      EXPECT_FALSE(AdScreen::isUp() || SceneTransitionManager::Instance->IsTransitionActive());
      EXPECT_TRUE(one.bubble->isOpen());
      closeBy(one);
    }
}

TEST_F(BubbleTouchTest, ABubbleThatIsCalledAgainDoesNotGrowOverAWindow) {
  for (auto& one : cases()) {
    SCOPED_TRACE(one.name);
    look(*one.thing);
    // The second tap calls the bubble again when it has hardly begun to open.
    for (int taps = 0; taps < 2; ++taps) {
      hand.tap(*one.thing);
      run(0.02);
    }
    hand.tap(thing("Star bar"));
    run(1);
    const auto& offer = HouseWatchAdUI::Instance;
    EXPECT_TRUE(offer->isOpen());
    // The repeated call must not bring the bubble back once the window has taken its place.
    EXPECT_FALSE(one.bubble->isOpen());
    offer->Close();
    run(1);
  }
  // A copy, since `front()` refers into a list that is gone after this line.
  const auto box = cases().front();
  look(*box.thing);
  for (int taps = 0; taps < 2; ++taps) {
    hand.tap(*box.thing);
    run(0.02);
  }
  const auto& drawings = HouseDrawingsController::Instance->drawingsSelectionPopUp;
  // Opened directly, because a tap on the frame could meet the box's bubble instead.
  drawings->Open(1, {0, 0});
  run(1);
  EXPECT_TRUE(drawings->isOpen());
  EXPECT_FALSE(box.bubble->isOpen()) << "two bubbles would lie over each other";
}

// The crosses of some windows lie on buttons of the house, which open others.
TEST_F(BubbleTouchTest, ASecondQuickTapOnACrossOpensNothingElse) {
  // The sticker book's button is one of those pressed below, so it has to be shown first.
  StickerBookPopUp::Instance->SetStickerButtonFlag(1);
  StickerBookPopUp::Instance->TrySetActiveStickerBookButton(true);
  const auto& house = *HouseUI::Instance;
  for (const auto& button : {house.eggsButton, house.stickerBookButton, house.shopButton, house.settingsButton, house.minigamesButton})
    for (const double pause : {0.1, 0.2, 0.25, 0.4}) {
      SCOPED_TRACE(button->name + ", after " + std::to_string(pause));
      hand.tap(*button);
      run(1);
      ASSERT_TRUE(UIManager::Instance->GetActiveWindow());
      // Taken while the window is open. The second tap then lands on whatever lies at that point
      // once the window has gone.
      const auto cross = Hand::pointOf(thing("Close"));
      hand.tap(cross);
      run(pause);
      hand.tap(cross);
      run(1);
      EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
      // After a failure this closes the wrong window, so that the next rounds are still worth
      // something.
      if (const auto other = UIManager::Instance->GetActiveWindow()) {
        other->Close();
        run(1);
      }
    }
}

TEST_F(BubbleTouchTest, AWindowThatReplacesABubbleCanOnlyBePressedOnceItHasGrown) {
  const auto one = cases().front();
  look(*one.thing);
  hand.tap(*one.thing);
  run(1);
  ASSERT_TRUE(one.bubble->isOpen());
  hand.tap(*HouseUI::Instance->eggsButton);
  // Read right after the tap, to catch the window while it still grows.
  const auto window = UIManager::Instance->GetActiveWindow();
  ASSERT_TRUE(window && window != one.bubble);
  // Goes frame by frame, so that even a single frame in which buttons react is found. The count
  // tells in which frame that was.
  for (int frames = 0; window->isMoving(); ++frames) {
    ASSERT_FALSE(CanvasReferences::Instance->eventSystem->isActive()) << "after " << frames << " frames";
    frame();
  }
  // No waiting here: presses must work again as soon as the window stands still.
  EXPECT_TRUE(CanvasReferences::Instance->eventSystem->isActive());
}
