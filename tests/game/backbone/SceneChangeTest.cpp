/*
 * Follows a scene change from the closing cover to the opened one, with slow and unknown scenes,
 * advertisements, impatient fingers and changing windows. The fixture writes the transition's
 * events into the notes in the order they come, so a test can compare the whole course at once.
 * Other tests stop midway by delaying a scene and look at the cover itself. The last ones check
 * that the camera, the title picture and the volumes are as they should be around such changes.
 */
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"
#include "engine/ui/UiRect.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

class SceneChangeTest : public PlayingTest {
 protected:
  void listen() {
    // Indexed by the number of the `TransitionState`, so the texts must stay in the order of that
    // enum.
    static const char* const names[] = {"covering", "covered", "advertisement", "after it", "uncovering", "uncovered"};
    auto& transitions = *SceneTransitionManager::Instance;
    transitions.OnSceneTransitionStateChanged.add([this](TransitionState state) { note(names[static_cast<int>(state)]); });
    transitions.OnSceneLoadedEvent.add([this](const std::string& scene) { note("loaded " + scene); });
    transitions.OnSceneBlackOut.add([this](const std::string& scene) { note("black " + scene); });
    // Throws away what was noted before, so that the notes start with the next change.
    takeNotes();
  }
  // An empty scene with just the camera that the game needs to leave it again.
  static void makeScene(const std::string& name) {
    // Put under the name of a real scene, it takes that scene's place, so the test needs none of
    // its content.
    Content::put("scenes/" + name + ".json",
                 R"({"objects": [{"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]}]})");
  }
};

TEST_F(SceneChangeTest, HappensBehindTheCoverInItsOrder) {
  play("_StartScene");
  listen();
  ASSERT_TRUE(GameManager::Instance->ChangeScene("House"));
  // A second request during a change is refused, not queued: the notes below show just one course.
  EXPECT_FALSE(GameManager::Instance->ChangeScene("House"));
  EXPECT_EQ(logged(LogType::Warning, "Cannot start loading scene House because there is an ongoing transition"), 1);
  run(5);
  EXPECT_EQ(notes, (std::vector<std::string>{"covering", "covered", "black House", "after it", "loaded House", "uncovering", "uncovered"}));
  EXPECT_EQ(Scenes::active(), "House");
  EXPECT_FALSE(findObject("Iris"));
}

TEST_F(SceneChangeTest, ASlowSceneStaysCovered) {
  play("_StartScene");
  // Long enough that the house is still loading after 4 seconds and shown before 8 are over.
  Scenes::delay("House", 300);
  GameManager::Instance->ChangeScene("House");
  run(4);
  EXPECT_EQ(Scenes::active(), "_StartScene");
  EXPECT_TRUE(findObject("Iris"));
  run(4);
  EXPECT_EQ(Scenes::active(), "House");
}

TEST_F(SceneChangeTest, NothingIsSeenAroundTheCoversHoleNorBehindIt) {
  Window::open(Window::Kind::Offscreen, "", 640, 360);
  play("_StartScene");
  const auto isCover = [](Pixel seen) { return seen == Pixel(0x4A, 0x3A, 0x6A, 255); };
  Scenes::delay("House", 300);
  GameManager::Instance->ChangeScene("House");
  run(0.45);
  auto picture = Window::screenshot();
  // While the cover closes, the middle is still open, but the centre of each window edge must be
  // covered already.
  EXPECT_FALSE(isCover(picture->pixel(320, 180)));
  for (auto [x, y] : {std::pair(320, 0), {320, 359}, {0, 180}, {639, 180}}) EXPECT_TRUE(isCover(picture->pixel(x, y))) << x << ", " << y;
  run(1);
  picture = Window::screenshot();
  // Every pixel counts here, since a thin gap between the parts of the cover would be easy to
  // miss.
  EXPECT_TRUE(std::ranges::all_of(picture->pixels(), isCover));
}

// Small children tap on and on, and a button of the house lies where the way home was.
TEST_F(SceneChangeTest, TheCoverCatchesTapsUntilTheHouseIsSeen) {
  play("House");
  // Measured while the button can be seen, since the taps below go to this point in other scenes
  // too.
  const auto button = Hand::pointOf(thing("Eggs button"));
  // A window that has only begun to move counts as open, so that a tap that got through is noticed
  // at once.
  const auto isOpen = [] { return PetsCollectionUI::Instance && (PetsCollectionUI::Instance->isOpen() || PetsCollectionUI::Instance->isMoving()); };
  for (auto* way : {"Golf", "House"}) {
    ASSERT_TRUE(GameManager::Instance->ChangeScene(way));
    // The taps themselves move the time on, so the transition gets to its end without a separate
    // `run`.
    while (SceneTransitionManager::Instance->IsTransitionActive()) {
      hand.tap(button);
      EXPECT_FALSE(isOpen()) << "on the way to " << way;
    }
  }
  // Proves that the point was right: the same tap opens the window as soon as the cover is gone.
  hand.tap(button);
  EXPECT_TRUE(isOpen());
}

// A story that ends behind the cover opens it again, at any moment of the way to another scene.
TEST_F(SceneChangeTest, NobodyElseOpensTheCoverOnTheWay) {
  play("_StartScene");
  // Three different moments of the change, each in a new round that goes to the other of the two
  // scenes.
  for (const double moment : {0.05, 0.3, 0.6}) {
    const auto next = Scenes::active() == "House" ? "_StartScene" : "House";
    ASSERT_TRUE(GameManager::Instance->ChangeScene(next));
    Scenes::delay(next, 60);
    run(moment);
    // The request to open must not uncover the old scene, yet its callback has to come exactly
    // once, or the story that waits for it would hang.
    SceneTransitionManager::Instance->AnimateTransition(false, [this] { note("open"); });
    EXPECT_TRUE(runUntil([&] { return Scenes::active() == next && !SceneTransitionManager::Instance->IsTransitionActive(); }, 10)) << moment;
    EXPECT_EQ(takeNotes(), std::vector<std::string>{"open"});
  }
}

TEST_F(SceneChangeTest, AnUnknownSceneUncoversTheOldOne) {
  play("_StartScene");
  expectError("There is no scene \"Nowhere\"");
  // The change is accepted at first and fails only while loading, so `changeTo` still sees a
  // complete transition.
  changeTo("Nowhere");
  EXPECT_EQ(Scenes::active(), "_StartScene");
  EXPECT_FALSE(findObject("Iris"));
  // Shows that the failure left no transition behind that would block the next one.
  changeTo("House");
}

TEST_F(SceneChangeTest, AnAdvertisementComesOnlyOnTheWayOutOfAMiniGame) {
  for (auto* scene : {"Golf", "JumperV3"}) makeScene(scene);
  play("Golf");
  run(100, 0.1);  // no forced advertisement comes earlier than this
  listen();
  changeTo("JumperV3");
  // From one game to another there is none, although enough time has passed. The way to the house
  // right after it brings one, so the time can't have been the reason.
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "advertisement"), 0);
  takeNotes();
  bool touchesWereOff = false;
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add([&](TransitionState state) {
    // Looked at during the advertisement itself, since the touches are on again by the end of the
    // change.
    if (state == TransitionState::ShowingAd) touchesWereOff = !TouchControls::Instance->touchesEnabled();
  });
  changeTo("House");
  EXPECT_EQ(notes,
            (std::vector<std::string>{"covering", "covered", "black House", "advertisement", "after it", "loaded House", "uncovering", "uncovered"}));
  EXPECT_TRUE(touchesWereOff);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
}

// Without any answer from the network, the settings that the game comes with count.
TEST_F(SceneChangeTest, NoAdvertisementComesSoonAfterAnother) {
  for (auto* scene : {"Golf", "House"}) makeScene(scene);
  play("House");
  int seen = 0;
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add([&](TransitionState state) { seen += state == TransitionState::ShowingAd; });
  const auto visitGame = [&](double seconds) {
    changeTo("Golf");
    run(seconds, 0.1);
    changeTo("House");
    // Gives the number of advertisements of this visit and sets it back to 0 for the next.
    return std::exchange(seen, 0);
  };
  // After 20 seconds it is too early, after 70 more one comes. The next 200 seconds are too few
  // again.
  EXPECT_EQ(visitGame(20), 0);
  EXPECT_EQ(visitGame(70), 1);
  EXPECT_EQ(visitGame(200), 0);
  // These 100 seconds would complete the wait since the last forced advertisement. The requested
  // one starts it anew, so the next 200 seconds bring none, and only 100 more do.
  run(100, 0.1);
  bool isOver = false;
  ASSERT_TRUE(AdServices::ShowAd("reward_coins", [&](bool) { isOver = true; }));  // an advertisement that the player asked for
  ASSERT_TRUE(runUntil([&] { return isOver; }));
  EXPECT_EQ(visitGame(200), 0);
  EXPECT_EQ(visitGame(100), 1);
}

// Testers open the games before any egg has hatched. Each game must release the touches at its end, since the test scene does
// not reset them.
TEST_F(SceneChangeTest, GamesOpenForEverybodyAndLetGoOfTheFingers) {
  play("_StartScene");
  for (auto* game : {"HatDecoration", "Constructor", "JumperV3", "PetsRacing", "Golf"}) {
    changeTo(game);
    changeTo("TestScene");
    hand.tap({640, 300});
  }
}

TEST_F(SceneChangeTest, TheHouseIsFoundAsItWasLeft) {
  play("House");
  // Dragging to the left moves the camera to the right, far enough that a house opened at its
  // usual place would fail the comparison.
  hand.drag({900, 200}, {300, 200}, 0.5);
  run(1);
  const float x = thing("Main Camera").transform->position().x;
  EXPECT_GT(x, 1);
  changeTo("_StartScene");
  changeTo("House");
  EXPECT_NEAR(thing("Main Camera").transform->position().x, x, 0.01f);
}

// A hole in the cover would show the old scene, or the next one while it is being set up.
TEST_F(SceneChangeTest, TheCoverHasNoHoleWhateverTheWindowDoes) {
  play("_StartScene");
  Scenes::delay("House", 300);
  GameManager::Instance->ChangeScene("House");
  // Coarse steps of 0.11 seconds pass over the exact end of the closing movement, and the cover
  // must still close fully.
  run(2, 0.11);
  const auto hole = [] {
    const auto side = [](const char* name) { return UiRect::of(findObject(name).get())->size(); };
    // What the four sides leave open of the window, across and down. In a window 1280 wide, a left
    // and a right side of 640 each leave 0.
    return Screen::size() - glm::vec2(side("Left").x + side("Right").x, side("Top").y + side("Bottom").y);
  };
  EXPECT_EQ(hole(), glm::vec2(0));
  // The delayed scene is still loading, so the closed cover has to adapt to the new size, and
  // within a single frame.
  Screen::setSize(1500, 1400);
  frame();
  EXPECT_EQ(hole(), glm::vec2(0));
}

TEST_F(SceneChangeTest, TheTitlePictureIsNoLargerThanTheWindowNeeds) {
  play("_StartScene");
  const auto picture = [&] { return UiRect::of(&thing("Background"))->size(); };
  const auto before = picture();
  Screen::setSize(600, 900);
  frame();
  // The tall window needs a higher picture. Back at the old size it must shrink again and not keep
  // the largest size so far.
  EXPECT_GT(picture().y, before.y);
  Screen::setSize(1280, 720);
  run(0.1);
  EXPECT_EQ(picture(), before);
}

TEST_F(SceneChangeTest, SwitchesAndVolumesAreSavedAndHeard) {
  play("_StartScene");
  auto& sounds = *SoundManager::Instance;
  EXPECT_EQ(sounds.GetMainMixer()->get("SFXVolume"), 0);
  EXPECT_EQ(SavedData::GetString("Sounds_Level"), "1");
  run(2);
  hand.tap(thing("Settings button"));
  run(1);
  const auto place = Hand::pointOf(thing("Sounds"));
  // Pulls the slider far beyond its left end. That turns the first switch off and the effects to
  // -80 dB, while the music stays at 0.
  hand.drag(place + glm::vec2(200, 0), place - glm::vec2(400, 0));
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "0|1|1");
  EXPECT_EQ(sounds.GetMainMixer()->get("SFXVolume"), -80);
  EXPECT_EQ(sounds.GetMainMixer()->get("MusicVolume"), 0);
  hand.tap(place);
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "1|1|1");
  // The tap hits the middle of the slider, so the level is about a half: 20 * log10(0.5) is about
  // -6 dB. The tolerance allows for levels from about 0.46 to 0.54.
  EXPECT_NEAR(*sounds.GetMainMixer()->get("SFXVolume"), -6, 0.7);
}

TEST_F(SceneChangeTest, WhatIsFarAwayIsQuieterInTheFirstSceneToo) {
  play("House");
  SoundItem tap;
  tap.name = "tap";
  const auto sound = SoundManager::Play(Ref<Transform>(SceneObject::create("far away")->transform), &tap, true);
  ASSERT_TRUE(sound);
  // Full volume up to a distance of 5 at least, and silence at 60.
  EXPECT_EQ(sound->source->rolloff.at(5), 1);
  EXPECT_EQ(sound->source->rolloff.at(60), 0);
}
