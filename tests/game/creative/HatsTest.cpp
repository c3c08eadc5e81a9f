/*
 * Plays the hat decorating scene with simulated fingers, from picking a hat to seeing it worn in
 * the house. HatsTest opens the scene in an offscreen window and waits for the transition to end.
 * Its helpers then turn places in the world and in the sticker list into screen points for press
 * and lift. The tests follow a sticker through drag, drop and removal, then send the hat and check
 * the file, the stars and the wearer. HatSittings does the sending across restarts, killing the
 * game at several moments after Send.
 */
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "engine/platform/Folders.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/hats/GameController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;
using namespace nibbets::HatDecoration;
using Game = nibbets::HatDecoration::GameController;

// The player decorates a hat before the mirror with one finger.
class HatsTest : public PlayingTest {
 protected:
  // The saved animals must be set before the scene starts. If the wait at the end fails, the
  // ASSERT keeps the test body from running at all.
  void SetUp() override {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(640, 360);
    IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetInt("Unlocked_Animal_dog", AnimalManager::Adult);
    play("HatDecoration");
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
  }
  static Game& game() { return *Game::Instance; }
  static glm::vec2 onScreen(glm::vec3 world) { return game().gameCam->worldToScreen(world); }
  static glm::vec2 middleOfHat() { return onScreen(game().displayHat->transform->position()); }
  void takeHat(int index) {
    hand.tap(*HatUI::Instance->hatSelectionContent->transform->child(index)->object);
    run(0.2);
  }
  // Presses at `from` and moves along `way` in small steps; the finger stays on the screen.
  void press(glm::vec2 from, glm::vec2 way) {
    // The frame in between lets the game see the finger land before it moves. The way is then
    // split into ten parts: for (-200, -50) each step is (-20, -5), and the last one ends exactly
    // at from + way.
    Input::fingerDown(0, from);
    frame();
    constexpr int steps = 10;
    for (int i = 1; i <= steps; ++i) {
      Input::fingerMove(0, from + way * static_cast<float>(i) / static_cast<float>(steps));
      frame();
    }
  }
  // Must get the point where press ended, or the finger would jump as it is lifted.
  void lift(glm::vec2 at) {
    Input::fingerUp(0, at);
    frame();
  }
  glm::vec2 inList(int sticker) { return Hand::pointOf(*game().stickers.at(static_cast<std::size_t>(sticker))->object); }
};

TEST_F(HatsTest, AStickerGoesWhereTheFingerTakesItAndOffTheHatItIsGone) {
  takeHat(2);
  // The way is measured from the list to the hat, so the sticker is dropped (30, -15) pixels from
  // the hat's middle, not on the middle itself.
  const auto from = inList(1), to = middleOfHat() + glm::vec2(30, -15);
  press(from, to - from);
  ASSERT_EQ(game().activeStickers.size(), 1u);
  const auto sticker = game().activeStickers[0];
  EXPECT_TRUE(sticker->IsDragging());
  // Sending is refused while a sticker is being dragged, so the game's UI has to stay.
  HatUI::Instance->Send();
  EXPECT_TRUE(HatUI::Instance->gameUI->isActiveItself()) << "it is still in the hand";
  lift(to);
  ASSERT_EQ(game().activeStickers.size(), 1u);
  EXPECT_FALSE(sticker->IsDragging());

  // The finger takes the sticker (2, 5) pixels beside its centre. The centre must move by step and
  // keep that distance; if it jumped under the finger, it would be more than 5 pixels off and fail
  // the limit of 1.
  const auto grip = onScreen(sticker->transform->position()) + glm::vec2(2, 5), step = glm::vec2(-35, 10);
  const auto before = onScreen(sticker->transform->position());
  press(grip, step);
  EXPECT_LT(glm::distance(onScreen(sticker->transform->position()), before + step), 1) << "held where it was taken";
  // A cancelled finger is never lifted, yet the drag has to end, or CanSend would stay false.
  Input::cancelFingers();
  frame();
  EXPECT_FALSE(sticker->IsDragging()) << "whatever takes the finger away";
  EXPECT_TRUE(game().CanSend());

  const auto place = onScreen(sticker->transform->position());
  press(place, glm::vec2(-200, -50));
  lift(place + glm::vec2(-200, -50));
  EXPECT_TRUE(game().activeStickers.empty());
}

// The phone rings, or the finger slips a little on a sharp screen.
TEST_F(HatsTest, APressThatIsNoTapTakesNoSticker) {
  takeHat(2);
  Input::fingerDown(0, inList(1));
  frame();
  Input::cancelFingers();
  frame();
  EXPECT_TRUE(game().activeStickers.empty());
  // The screen is now four times as wide and high, so 30 pixels are worth only 7.5 of the earlier
  // ones. That must not count as a drag, though the finger is still down.
  Screen::setSize(2560, 1440);
  run(0.1);
  press(inList(1), glm::vec2(0, 30));
  EXPECT_EQ(game().stickers[1]->dragState, DragStates::NONE);
}

TEST_F(HatsTest, UpAndDownPullsAStickerOutSidewaysMovesTheList) {
  takeHat(0);
  struct Case {
    glm::vec2 way;
    DragStates becomes;
  };
  // The start is the same for all five ways, and both direction and length matter. (10, -30) is
  // about 32 long and takes the sticker, while (10, -15) is about 18 long and does nothing yet.
  // (-40, -10) moves the list. (65, -25) is about 70 long and still does neither.
  for (auto& [way, becomes] : {Case{{10, -30}, DragStates::DRAGGING_ITEM},
                               {{-40, -10}, DragStates::DRAGGING_SCROLL},
                               {{10, -15}, DragStates::NONE},
                               {{65, -25}, DragStates::NONE},
                               {{-80, 30}, DragStates::DRAGGING_SCROLL}}) {
    const auto sticker = game().stickers[2];
    const auto from = inList(2);
    Input::fingerDown(0, from);
    frame();
    Input::fingerMove(0, from + way);
    frame();
    EXPECT_EQ(sticker->dragState, becomes) << way.x << " " << way.y;
    EXPECT_EQ(game().activeStickers.size(), becomes == DragStates::DRAGGING_ITEM ? 1u : 0u);
    // Puts everything back before the next case: the finger goes, the stickers are cleared, and a
    // second passes for the list.
    Input::cancelFingers();
    frame();
    game().Clear();
    run(1);
  }
}

TEST_F(HatsTest, ATapPutsAStickerOntoEveryHatUntilThereAreFifty) {
  for (int hat = 0; hat < static_cast<int>(game().hatSO->hats.size()); ++hat) {
    game().OnClickHat(hat);
    hand.tap(inList(0));
    EXPECT_EQ(game().activeStickers.size(), 1u) << "the middle of the screen is on hat " << hat;
    // Going back drops the stickers, so each hat begins with none and the count of 1 holds for
    // every round.
    game().BackButtonClick();
    EXPECT_TRUE(game().activeStickers.empty());
    run(0.1);
  }
  takeHat(0);
  // One call more than MAX_STAMPS allows; the last has to be ignored without pushing out an
  // earlier sticker.
  for (int i = 0; i < Game::MAX_STAMPS + 1; ++i) game().OnClickSticker(i % 3, {Screen::size() / 2.0f, -6});
  ASSERT_EQ(static_cast<int>(game().activeStickers.size()), Game::MAX_STAMPS);
  const auto lowest = game().activeStickers[0];
  // The sticker that was placed first moves to the end of the list and gets the smallest z. The
  // loop compares it with itself as well, hence GE and not GT.
  game().SortStamps(lowest);
  EXPECT_EQ(game().activeStickers.back(), lowest);
  for (auto& other : game().activeStickers) EXPECT_GE(other->transform->position().z, lowest->transform->position().z);
}

TEST_F(HatsTest, AHatThatIsSentIsKeptPaidAndWornByWhoCameAlong) {
  // With the dog along, the hat goes to the dog and not to the cat, which is grown up as well.
  MinigameManager::Instance->AddTravellingNibbet("dog", true);
  takeHat(2);
  hand.tap(inList(7));
  const int stars = CurrencyManager::Instance->GetCurrencyAmount("star");
  hand.tap(thing("Send button"));
  // The button has sent the hat already. A second Send must neither pay another 5 stars nor keep a
  // second hat.
  HatUI::Instance->Send();
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), stars + 5);
  ASSERT_EQ(CraftedItemsManager::Instance->craftedItems.size(), 1u);
  // The name holds the hat that was taken, 2, and the number of the first crafted item, 0.
  const auto kept = Texture::fromPng(Files::read(Folders::data() + "/CraftedItems/ItemBaseHat_2_ID_0_(0.00, 0.93, 0.00).png"));
  EXPECT_EQ(kept->size(), glm::vec2(333, 256));
  EXPECT_EQ(kept->pixel(2, 250).a, 0) << "nothing of the mirror behind it";
  EXPECT_EQ(kept->pixel(166, 200).a, 255);
  // Hat 0 is a real hat, so the default of -1 is needed to tell it from a missing record.
  EXPECT_EQ(SavedData::GetInt("Hat_dog", -1), 0);
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "House" && !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
  EXPECT_TRUE(Input::isMultiTouch());
  const auto dog = HouseCreatures::Instance->GetAnimalObject("dog")->get<HatController>();
  ASSERT_TRUE(dog->hatItem);
  EXPECT_TRUE(dog->hatGO->isActiveInHierarchy());
  EXPECT_FALSE(HouseCreatures::Instance->GetAnimalObject("cat")->get<HatController>()->hatItem);
}

TEST_F(HatsTest, CarelessFingersFindTheWayHome) {
  takeHat(1);
  CarelessFingers(*this, 5).storm(200);
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 60));
  run(2);
  // The storm of touches may have led home by itself, so the exit is used only if the scene is
  // still the hat game.
  if (Scenes::active() == "HatDecoration") HatUI::Instance->ExitMinigame();
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "House"; }, 30));
}

class HatSittings : public Sittings {};

TEST_F(HatSittings, WheneverTheGameIsKilledAHatIsThereOnceOrNotAtAll) {
  Window::open(Window::Kind::Offscreen);
  const auto stars = [] { return CurrencyManager::Instance->GetCurrencyAmount("star"); };
  const auto decorate = [&] {
    begin("HatDecoration", [] {
      SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
      Screen::setSize(64, 36);  // a small picture is drawn faster
    });
    Game::Instance->OnClickHat(0);
    Game::Instance->OnClickSticker(0, {Screen::size() / 2.0f, -6});
  };
  int hats = 0;
  // A negative time means that the hat is never sent; 0.0 kills the game right after Send, before
  // any more time runs.
  for (double seconds : {-1.0, 0.0, 1.9, 4.0}) {
    decorate();
    const int before = stars();
    const bool isSent = seconds >= 0;
    if (isSent) HatUI::Instance->Send();
    if (isSent) game().run(seconds);
    kill();
    // Counts over all rounds, because the saved hats outlast each restart: 0, 1, 2 and then 3 are
    // expected.
    hats += isSent;
    begin("House", [] { Screen::setSize(64, 36); });
    EXPECT_EQ(CraftedItemsManager::Instance->craftedItems.size(), static_cast<std::size_t>(hats)) << seconds;
    EXPECT_EQ(stars(), before + 5 * isSent) << seconds;
    const auto worn = HouseCreatures::Instance->GetAnimalObject("cat")->get<HatController>()->hatItem;
    // Numbers begin at 0, so the newest hat has hats - 1, and the cat must have changed to it.
    // Before the first hat this gives -1, the same as wearing none.
    EXPECT_EQ(worn ? worn->itemID : -1, hats - 1) << seconds;
    forget();
  }
}
