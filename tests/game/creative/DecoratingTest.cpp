/*
 * Puts patterns on walls and floors as a player does, and checks what the surfaces show and what
 * is saved. The usual path is enter(), openWindow(), choose() and a tap on pattern(), and it has
 * to be in this order, because patterns are offered only while a surface is selected. The result
 * is read in two places: shown() and look() ask the surface's material, and saved() gives the text
 * from which the house is decorated the next time. The tests disturb this path by scrolling,
 * pulling, closing, a second finger, other screen sizes or damaged text. One fixture kills the
 * game in between, and another sends careless fingers over the window.
 */
#include <cstdlib>

#include "engine/input/Screen.h"
#include "engine/ui/Button.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/decorating/DecorationController.h"
#include "game/creative/decorating/DecorationUIButton.h"
#include "game/creative/decorating/FloorDecoratable.h"
#include "game/creative/decorating/WallDecoratable.h"
#include "game/house/HouseAreas.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/TutorialManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/backbone/SwipeBesideAHeel.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// A house whose walls and floors get new patterns.
class DecoratingTest : public PlayingTest {
 protected:
  // The saved text has the form "surface|pattern;surface|pattern". It is written before the house
  // is played, which decorates itself from it at the start. The tutorial has to be far enough for
  // the Decorate button to be there.
  void enter(const std::string& choices = "") {
    SavedData::Init();
    SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame);
    SavedData::SetString(DecorationController::SAVEDATA_KEY, choices);
    play("House");
  }
  void openWindow() {
    hand.tap(thing("Decorate button"));
    run(0.5);
    ASSERT_TRUE(window().isOpen());
  }
  // Selects a surface by one of its buttons, counted from the left.
  void choose(const std::string& surface, int button = 0) {
    hand.tap(*buttonOf(surface, button));
    run(0.5);
  }
  static Ref<SceneObject> buttonOf(const std::string& surface, int place) {
    // The buttons are hidden while the window is closed, so inactive ones are included. A place
    // beyond the last button throws.
    return findObject(surface)->getAllInChildren<DecoratableButton>(Inactive::Include).at(static_cast<std::size_t>(place))->object;
  }
  // Searches only the buttons that are offered at the moment. The pattern has to be on the open
  // tab of the selected surface, because the result is used without asking whether it was found.
  static SceneObject& pattern(const std::string& name) {
    const auto offered = findAll<DecorationUIButton>();
    return *(*std::find_if(offered.begin(), offered.end(), [&](auto& each) { return each->parameterSet->name == name; }))->object;
  }
  static DecorationController& controller() { return *DecorationController::Instance; }
  static DecorateModePopUp& window() { return *controller().popUpWindow; }
  static const Material& look(const std::string& surface) { return *findObject(surface)->get<MeshRenderer>()->sharedMaterial(); }
  // The name of the picture on a surface, or of the one that is spreading over it.
  static std::string shown(const std::string& surface, const std::string& which = Material::kMainTexture) {
    const auto texture = look(surface).texture(which);
    // A surface without a picture, such as an edge whose pattern has no border, gives an empty
    // text.
    return texture ? texture->name : "";
  }
  static std::string saved() { return SavedData::GetString(DecorationController::SAVEDATA_KEY); }

  static constexpr const char* kWall = "Nursery/Wall surface";
  static constexpr const char* kFloor = "Nursery/Floor surface";
};

TEST_F(DecoratingTest, APatternSpreadsOverTheChosenWallAndIsThereTomorrow) {
  enter();
  EXPECT_EQ(saved(), "");
  openWindow();
  EXPECT_FALSE(findObject("Settings button"));
  choose(kWall);
  hand.tap(pattern("wall clouds"));
  // The pattern is still spreading: the old picture is the main one, the new one lies in
  // "_NewTex", and the amount tells how far it has come. At 0.9 seconds after the tap the new one
  // has taken the main place, and the amount is back at 0.
  run(0.3);
  EXPECT_EQ(shown(kWall), "wall-stars");
  EXPECT_EQ(shown(kWall, "_NewTex"), "wall-clouds");
  EXPECT_GT(look(kWall).number("_TransitionAmount"), 0);
  run(0.6);
  // The same checks run twice, first on what the tap has done, then on a house that was left and
  // loaded again and knows the pattern only from the saved text.
  for (int day = 0; day < 2; ++day) {
    EXPECT_EQ(shown(kWall), "wall-clouds");
    // The baseboard belongs to the wall's pattern and changes with it, although only the wall was
    // selected.
    EXPECT_EQ(shown("Nursery/Baseboard"), "baseboard-fence");
    EXPECT_FLOAT_EQ(look(kWall).number("_RepeatX"), 4);
    EXPECT_FLOAT_EQ(look(kWall).number("_RepeatY"), 1);
    EXPECT_EQ(look(kWall).number("_TransitionAmount"), 0);
    if (day == 0) {
      changeTo("_StartScene");
      changeTo("House");
    }
  }
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
}

TEST_F(DecoratingTest, EachSurfaceKeepsItsLastChoiceInTheOrderOfTheFirst) {
  enter("living room floor|floor beach");
  openWindow();
  choose(kWall);
  hand.tap(pattern("wall leaves"));
  run(0.2);
  EXPECT_EQ(shown("Nursery/Wall edge", "_NewTex"), "edge-leaves");
  hand.tap(pattern("wall flowers"));  // while the first pattern is still spreading
  // A surface has room for one picture that spreads. When the next one comes, the first takes the
  // main place at once instead of being lost.
  EXPECT_EQ(shown(kWall), "wall-leaves") << "the first one is finished";
  EXPECT_EQ(shown("Nursery/Wall edge"), "edge-leaves");
  choose(kFloor);
  hand.tap(pattern("floor pink tiles"));
  run(1);
  EXPECT_EQ(shown(kWall), "wall-flowers");
  EXPECT_EQ(shown("Nursery/Wall edge"), "") << "it has no border";
  EXPECT_EQ(look("Nursery/Wall edge").number("_ScaleX"), 0);
  EXPECT_EQ(shown(kFloor), "floor-pink-tiles");
  // "wall flowers" has taken the place of "wall leaves" in the middle. The floor was chosen for
  // the first time and is added at the end.
  EXPECT_EQ(saved(), "living room floor|floor beach;nursery wall|wall flowers;nursery floor|floor pink tiles");
}

// The walls have more tabs than the floors, so that some are created when the window is opened again.
TEST_F(DecoratingTest, AWallGetsItsPatternsAfterAFloorOnTheSecondVisit) {
  enter();
  openWindow();
  choose(kFloor);
  // Closes the window, so that the tabs for the floor exist before those for the wall are needed.
  hand.tap(thing("Done"));
  run(1);
  openWindow();
  choose(kWall);
  hand.tap(pattern("wall clouds"));
  run(1);
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
}

TEST_F(DecoratingTest, TheRoomThatIsSeenGetsThePattern) {
  enter();
  openWindow();
  choose(kWall);
  // Pushes the house to the left until the living room is in view. Nothing is selected anew, so
  // the selection itself has to move on to the wall that is seen.
  for (int push = 0; push < 3; ++push) hand.drag({1200, 100}, {100, 100});
  run(0.5);
  hand.tap(pattern("wall clouds"));
  run(1);
  EXPECT_EQ(saved(), "living room wall|wall clouds");
  choose("LivingRoom/Floor surface");
  // The same in the other direction, this time with a floor selected.
  for (int push = 0; push < 3; ++push) hand.drag({600, 100}, {1270, 100});
  run(0.5);
  hand.tap(pattern("floor orange tiles"));
  run(1);
  EXPECT_EQ(saved(), "living room wall|wall clouds;nursery floor|floor orange tiles");
}

// The button that closes the window covers no surface button, however far the house is scrolled and in every shape of the
// window.
TEST_F(DecoratingTest, TheWayBackLiesOnNoButton) {
  enter();
  openWindow();
  const auto tick = UiRect::of(&thing("Done"));
  for (const auto size : {glm::ivec2(1280, 720), glm::ivec2(1480, 680), glm::ivec2(1024, 768), glm::ivec2(680, 1200)}) {
    Screen::setSize(size.x, size.y);
    run(0.2);
    // Half the button's height in pixels of the screen. The canvas has units of its own, which the
    // scale factor converts.
    const float middle = Hand::pointOf(*tick->object).y, reach = tick->height() * tick->canvas()->scaleFactor() / 2;
    for (auto& button : findAll<DecoratableButton>()) {
      // The surface's buttons lie in the house and not on the canvas, so their bounds are
      // converted to pixels before they are compared.
      const auto bounds = button->renderer->bounds();
      const float lower = Camera::main()->worldToScreen(bounds.lower).y, upper = Camera::main()->worldToScreen(bounds.upper).y;
      // Only the heights are compared. Scrolling moves the buttons sideways, so one that lies
      // wholly above or below can never come under the way back.
      EXPECT_TRUE(lower > middle + reach || upper < middle - reach) << button->object->path() << " in " << size.x << " x " << size.y;
    }
  }
}

// A drag that begins on another surface's button scrolls the house, and the selected surface stays the same.
TEST_F(DecoratingTest, AScrollThatBeginsOnAButtonChoosesNothing) {
  enter();
  openWindow();
  choose(kWall);
  const auto chosen = controller().selectedButton;
  // The second button of the floor, so that a mistaken tap would change the selection.
  const auto other = Hand::pointOf(*buttonOf(kFloor, 1));
  const float x = Camera::main()->transform->position().x;
  hand.drag(other, other - glm::vec2(300, 0));
  // In AQuickMovementIsFollowedToItsEnd 144 pixels move the view by 2 units. The 300 pixels here
  // are worth about 4, so the limit leaves room for the start of the drag.
  EXPECT_GT(Camera::main()->transform->position().x, x + 2);
  EXPECT_EQ(controller().selectedButton, chosen);
  hand.tap(pattern("wall clouds"));
  run(1);
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
}

TEST_F(DecoratingTest, APatternIsPulledOntoTheWallBelowTheFinger) {
  enter();
  openWindow();
  choose(kFloor);
  // The surface that is chosen last decides which patterns are offered.
  choose(kWall);
  const auto clouds = Hand::pointOf(pattern("wall clouds"));
  // Brings the pattern to a place and keeps the finger down. The way is split into four moves with
  // a frame after each, so that the game sees a drag and not a jump.
  const auto pull = [&](glm::vec2 to) {
    Input::fingerDown(0, clouds);
    frame();
    for (float way : {0.2f, 0.5f, 0.8f, 1.0f}) {
      Input::fingerMove(0, glm::mix(clouds, to, way));
      frame();
    }
    EXPECT_TRUE(findObject("Pulled pattern"));
    // The shine marks the surface that would take the pattern if the finger were lifted now.
    EXPECT_GT(look(kWall).numbers("_OverlayColor").a, 0) << "the wall shines";
    EXPECT_EQ(look(kFloor).numbers("_OverlayColor").a, 0) << "a floor does not take wallpaper";
  };
  // Lifts the finger, and expects that the pulled picture and the shine are gone, wherever that
  // happens.
  const auto letGo = [&](glm::vec2 place) {
    Input::fingerUp(0, place);
    run(1);
    EXPECT_FALSE(findObject("Pulled pattern"));
    EXPECT_EQ(look(kWall).numbers("_OverlayColor").a, 0);
  };
  // Beside the button, so that the pattern lands on the bare wall.
  const auto onWall = Hand::pointOf(*buttonOf(kWall, 0)) - glm::vec2(200, 0);
  pull(onWall);
  // The finger returns to the button where it began. Lifting it there must neither drop the
  // pattern on a wall nor count as a tap.
  Input::fingerMove(0, clouds);
  frame();
  letGo(clouds);
  EXPECT_EQ(saved(), "") << "it was brought back, and its button is not pressed";
  pull(onWall);
  letGo(onWall);
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
  pull(onWall);
  // The window closes while the pattern still hangs on the finger. Nothing may be left of it when
  // the finger goes up.
  window().ButtonClose();
  letGo(onWall);
}

TEST_F(DecoratingTest, TheHeelOfAHandHoldsNoSwipeUpAndMovesNoWallBelowAPattern) {
  enter();
  openWindow();
  SwipeBesideAHeel::tryAll(*this, {0.35f, 0.3f});
  // tryAll() leaves the screen at its last size, and the places below are meant for this one.
  Screen::setSize(1280, 720);
  choose(kWall);
  const auto clouds = Hand::pointOf(pattern("wall clouds"));
  // The heel comes down on the house first, then the finger on the pattern.
  Input::fingerDown(1, {300, 100});
  Input::fingerDown(0, clouds);
  frame();
  Input::fingerMove(0, clouds - glm::vec2(200, 0));
  frame();
  EXPECT_TRUE(findObject("Pulled pattern"));
  const float before = Camera::main()->transform->position().x;
  for (int step = 1; step <= 20; ++step) {
    // The heel wanders from 300 to 100 in steps of 10. By itself that would scroll the house, but
    // while a pattern is pulled the view must not move at all.
    Input::fingerMove(1, {300 - 10 * step, 100});
    frame();
  }
  EXPECT_EQ(Camera::main()->transform->position().x, before);
}

// On a slow device, all of a quick movement comes together with its end.
TEST_F(DecoratingTest, AQuickMovementIsFollowedToItsEnd) {
  enter();
  openWindow();
  choose(kWall);
  const auto clouds = Hand::pointOf(pattern("wall clouds")), button = Hand::pointOf(*buttonOf(kWall, 0));
  const auto move = [&](glm::vec2 from, glm::vec2 to) {
    Input::fingerDown(0, from);
    frame();
    // No move is reported in between. The game learns only from the lifted finger how far it has
    // come.
    Input::fingerUp(0, to);
    run(1);
  };
  move(clouds, button - glm::vec2(200, 0));
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
  const auto view = [] { return Camera::main()->transform->position().x; };
  const float before = view();
  move(button, button - glm::vec2(144, 0));
  // Here 72 pixels are one unit, so 144 have to give 2. Less would mean that a part of the way was
  // lost.
  EXPECT_NEAR(view() - before, 2, 0.01f);
}

TEST_F(DecoratingTest, ATapOnAPatternMaySlideOnASharpScreen) {
  enter();
  Screen::setSize(3840, 2160);
  run(0.2);
  openWindow();
  choose(kWall);
  const auto clouds = Hand::pointOf(pattern("wall clouds"));
  // This screen has three times the pixels of 1280 x 720 in each direction, so 38 are as little as
  // 13 there. A limit in plain pixels would take this tap for a pull.
  hand.drag(clouds, clouds + glm::vec2(38, 0), 0.05);
  run(1);
  EXPECT_EQ(saved(), "nursery wall|wall clouds");
}

TEST_F(DecoratingTest, TheHandPointsAtTheNextBoxAgainAfterwards) {
  enter();
  // With one reward to spend, the hint has something to point at.
  CurrencyManager::Instance->ChangeCurrency("reward", 1, false);
  const auto points = [] {
    const auto& hand = TutorialManager::Instance->hatchItemActionHint;
    // The hint may not exist at all, which also counts as not pointing.
    return hand && hand->HasTarget();
  };
  EXPECT_TRUE(points());
  openWindow();
  EXPECT_FALSE(points());
  hand.tap(thing("Done"));
  run(1);
  EXPECT_TRUE(points());
}

TEST_F(DecoratingTest, RoomsThatOpenLaterGetWhatWasChosenForThem) {
  enter("kitchen wall|wall hearts;kitchen floor|floor meadow");
  // The choices for the kitchen are loaded while the room is not there, so they have to be kept
  // until it opens.
  ASSERT_FALSE(findObject("Kitchen"));
  HouseAreas::Instance->SetRoomActive("Kitchen");
  // No frame passes in between: a saved choice is there at once and does not spread.
  EXPECT_EQ(shown("Kitchen/Wall surface"), "wall-hearts");
  EXPECT_EQ(shown("Kitchen/Floor surface"), "floor-meadow");
}

// Whatever is damaged in the saved text, the house opens and shows all patterns that can still be read.
TEST_F(DecoratingTest, OnlyWhatIsDamagedIsLost) {
  std::string huge;
  // 50000 surfaces that do not exist. They are kept in the text like the others.
  for (int i = 0; i < 50000; ++i) huge += "wall " + std::to_string(i) + "|pattern;";
  const struct {
    std::string text;
    // The number of errors in the log, not of damaged entries: 300000 semicolons enclose nothing
    // but empty entries, and only 10 of them are reported.
    int damaged;
  } cases[] = {{"nursery wall|wall cl", 0},
               {"nursery floor|wall clouds;nursery wall|wall clouds", 0},
               {"a|b|c;;\x01\xff|;nursery wall|wall clouds;|", 2},
               {huge + "nursery wall|wall clouds", 0},
               {std::string(300000, ';'), 10}};
  for (auto& [text, damaged] : cases) {
    DecorationChoices choices;
    if (damaged) expectError("DecorationController - Error parsing saved data, unexpected data pair length.");
    const int before = logged(LogType::Error);
    choices.Read(text);
    EXPECT_EQ(logged(LogType::Error) - before, damaged);
    // In the third text "a|b|c" has three parts and the entry after it none. Both are dropped with
    // their semicolons, which makes 6 + 1 = 7 characters. Entries with two parts stay, even empty
    // ones. Of the text with only semicolons nothing is left.
    EXPECT_EQ(choices.ToString().size(), damaged == 10 ? 0 : text.size() - (damaged ? 7 : 0));
  }
  enter(cases[1].text + ";" + cases[3].text);
  EXPECT_EQ(shown(kWall), "wall-clouds");
  // The saved text names a wallpaper for this floor. It can be read, but a floor does not take it,
  // so the first look stays.
  EXPECT_EQ(shown(kFloor), "floor-light-boards");
}

TEST_F(DecoratingTest, SwipesOverTheWindowLeafThroughTheTabs) {
  enter();
  openWindow();
  window().ClickArrowNext();  // without a selected surface there are no tabs to leaf through
  choose(kWall);
  const auto middle = Hand::pointOf(thing("Patterns/Panel"));
  // A swipe has to be longer than 200 pixels: 200 leaves the first tab open, and 201 turns to the
  // second. The rows build on each other. From the third tab, 250 leads round to the first and
  // -250 back to the third, where -199 changes nothing.
  const struct {
    float way;
    int tab;
  } cases[] = {{200, 0}, {201, 1}, {250, 2}, {250, 0}, {-250, 2}, {-199, 2}};
  for (auto& [way, tab] : cases) {
    hand.drag(middle - glm::vec2(0, way / 2), middle + glm::vec2(0, way / 2));
    EXPECT_EQ(window().ActiveTab(), tab) << way;
  }

  // Both fingers go 300 pixels the same way from the third tab. One turn leads round to tab 0, two
  // would lead to 1.
  for (int finger : {1, 2}) Input::fingerDown(finger, middle - glm::vec2(20 * finger, 150));
  frame();
  for (int finger : {1, 2}) Input::fingerMove(finger, middle + glm::vec2(-20 * finger, 150));
  run(0.1);
  for (int finger : {1, 2}) Input::fingerUp(finger, middle + glm::vec2(-20 * finger, 150));
  run(0.1);
  EXPECT_EQ(window().ActiveTab(), 0) << "two fingers that swipe together turn one page";

  const auto thumb = Hand::pointOf(pattern("wall clouds"));
  Input::fingerDown(1, thumb);
  run(0.1);
  // The page turns while the finger still rests on a pattern of the old one. Moving on must not
  // pull out a pattern that is no longer shown.
  window().ClickArrowNext();
  Input::fingerMove(1, thumb - glm::vec2(300, 0));
  run(0.1);
  EXPECT_FALSE(findObject("Pulled pattern")) << "its page has turned";
  Input::fingerUp(1, thumb - glm::vec2(300, 0));
  choose(kFloor);
  // The tabs now belong to the floor, and those of the wall are hidden.
  EXPECT_TRUE(findObject("Boards and tiles"));
  EXPECT_FALSE(findObject("Wallpapers for fun"));
}

TEST_F(DecoratingTest, AnAdvertisementUnlocksAPatternForGood) {
  auto& advertisements = IronSource::use<SimulatedIronSource>();
  advertisements.script = AdScript::Aborted;
  enter();
  openWindow();
  choose(kWall);
  window().ClickTab(2);
  run(0.1);
  const auto planets = pattern("wall planets").get<DecorationUIButton>();
  ASSERT_TRUE(planets->IsLocked());
  hand.tap(*planets->object);
  // Long enough for the aborted advertisement to be over. It must not unlock anything.
  run(10);
  EXPECT_TRUE(planets->IsLocked());
  advertisements.script = AdScript::Completed;
  hand.tap(*planets->object);
  ASSERT_TRUE(runUntil([&] { return !planets->IsLocked(); }, 60));
  // The lock is saved under the pattern's name, so it stays open for this one pattern only.
  EXPECT_EQ(SavedData::GetInt("DecorationAdLock_wall planets"), 1);
  EXPECT_EQ(saved(), "") << "unlocked, but not put on by itself";
  run(1);
  // The first tap started the advertisement, and this one puts the pattern on. The choice is saved
  // at once, without waiting until it has spread.
  hand.tap(*planets->object);
  EXPECT_EQ(saved(), "nursery wall|wall planets");
}

TEST_F(DecoratingTest, InThePaidEditionNoPatternIsLocked) {
  // The edition is told by the bundle identifier, which is set before the house is played. The
  // pattern below is the one that is locked in the test with the advertisement.
  prepare([] { settings().bundleIdentifier = "com.example.nibbets.full"; });
  enter();
  openWindow();
  choose(kWall);
  window().ClickTab(2);
  run(0.1);
  EXPECT_FALSE(pattern("wall planets").get<DecorationUIButton>()->IsLocked());
}

// Floors reach to the lower edge of every view. Walls keep their height, unless `adjustToResolution` lets them reach the upper
// edge.
TEST_F(DecoratingTest, SurfacesFollowTheShapeOfTheWindow) {
  enter();
  auto& wall = *thing(kWall).get<WallDecoratable>();
  const auto edge = thing("Nursery/Wall edge").get<MeshRenderer>(), floor = thing(kFloor).get<MeshRenderer>();
  const float height = wall.mainRenderer->bounds().size().y;
  Screen::setSize(1024, 768);
  run(0.1);
  // The view has another shape now, but `adjustToResolution` is still off, so the wall keeps its
  // height.
  EXPECT_FLOAT_EQ(wall.mainRenderer->bounds().size().y, height);
  wall.adjustToResolution = true;
  for (auto size : {glm::ivec2(800, 800), glm::ivec2(1480, 680)}) {
    Screen::setSize(size.x, size.y);
    run(0.1);
    const auto view = Camera::main();
    const float top = CameraExtentions::BoundsMax(view).y, bottom = CameraExtentions::BoundsMin(view).y;
    const auto floorSize = floor->bounds().size();
    // The floor reaches from its upper edge to the bottom of the view and 5 percent beyond, so
    // that no gap shows.
    EXPECT_NEAR(floorSize.y, 1.05f * (floor->transform->position().y - bottom), 0.001f);
    EXPECT_NEAR(floorSize.x, 24, 0.001f);
    // The material gets the height of the floor as it lies, not as it is seen. PROJECTION_OVER_Y
    // leads from one to the other and has to match the bounds.
    EXPECT_NEAR(floor->material().number("_ObjectHeight") * FloorDecoratable::PROJECTION_OVER_Y, floorSize.y, 0.001f);
    // The square view reaches above the wall, which therefore grows to 0.25 beyond the upper edge.
    // The wide view does not, so there the wall has its old height.
    EXPECT_NEAR(wall.mainRenderer->bounds().upper.y, size.x == 800 ? top + 0.25f : wall.transform->position().y + height, 0.001f);
    // The edge of the wall follows the upper edge of the view in both shapes.
    EXPECT_NEAR(edge->bounds().upper.y, top + 0.25f, 0.001f);
  }
}

class DecoratingSittings : public Sittings {};

// The game is killed one frame after the tap, while the new pattern is still spreading.
TEST_F(DecoratingSittings, WhoeverIsKilledAtOnceFindsTheNewPattern) {
  begin("House");
  auto& controller = *DecorationController::Instance;
  controller.popUpWindow->Open();
  controller.SelectDecoratableButton(findObject("Nursery/Floor surface/Surface button")->get<DecoratableButton>());
  controller.OnPressDecorationOptionButton(DataAssets::find<DecorationParameterSO>("floor meadow"));
  // Exactly one frame, so that the pattern has only begun to spread. The choice has to be saved at
  // the tap and not when the movement ends.
  game().frame();
  kill();
  begin("House");
  EXPECT_EQ(findObject("Nursery/Floor surface")->get<MeshRenderer>()->sharedMaterial()->texture()->name, "floor-meadow");
  EXPECT_FALSE(findObject("Decorate window")) << "the house is as on any other day";
}

class DecoratingStormTest : public DecoratingTest, public testing::WithParamInterface<int> {};

// Careless fingers, a resized window and other windows that open leave the house as it was.
TEST_P(DecoratingStormTest, LeavesNothingStuck) {
  enter();
  openWindow();
  choose(kWall);
  CarelessFingers(*this, GetParam()).storm(500);
  ASSERT_TRUE(runUntil([] { return !findObject("AdOverlay"); }, 60));
  run(2);
  // The fingers may have found the way out of the house, and what follows holds only there.
  if (Scenes::active() != "House") return;
  for (int i = 0; i < 3; ++i) {  // a window that is still opening can only be closed after that
    if (const auto open = UIManager::Instance->GetActiveWindow()) open->Close();
    run(2);
  }
  EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  EXPECT_TRUE(CanvasReferences::Instance->eventSystem->isEnabled());
  EXPECT_FALSE(findObject("Pulled pattern"));
  // The surfaces have buttons only while the window for decorating is open.
  EXPECT_TRUE(findAll<DecoratableButton>().empty());
  hand.tap(thing("Settings button"));
  run(1);
  EXPECT_TRUE(findObject("Sounds"));
}

// NIBBETS_STORMS sets the number of rounds: "20" runs 0 to 19, and without the variable there are
// three. A text that is no number counts as 0 rounds.
INSTANTIATE_TEST_SUITE_P(Storms, DecoratingStormTest,
                         testing::Range(0, std::getenv("NIBBETS_STORMS") ? std::atoi(std::getenv("NIBBETS_STORMS")) : 3));
