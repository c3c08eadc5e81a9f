/*
 * Plays golf by pressing its buttons as a finger would, and checks that levels can be won, what is
 * paid and saved, and that windows, lost balls and transitions leave a way on. GolfTest chooses a
 * level by saving the number of the last won one before the scene loads. Its wins then waits for
 * the ball to lie still, presses the buttons in turn and replaces lost balls. The game object
 * belongs to the scene, so helpers fetch it anew through Game::Instance. GolfSittings kills the
 * program between visits, to see what was really saved.
 */
#include <random>

#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "engine/physics/Physics2D.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/golf/Flipper.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/golf/GolfButton.h"
#include "game/minigames/golf/GolfLoseUI.h"
#include "game/minigames/golf/GolfWinUI.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/minigames/TappingChild.h"

using namespace nibbets;
using namespace nibbets::Golf;
using Game = nibbets::Golf::GameManager;

class GolfTest : public PlayingTest {
 protected:
  static Game& game() { return *Game::Instance; }
  static Ref<Body2D> ball() { return game().playerBall->get<Body2D>(); }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }

  // Opens golf as a player who has won level `lastWon` last. The ball may still be rolling in.
  void open(int lastWon) {
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    // A negative number saves nothing, as for a new player, and the game then begins with level 0.
    if (lastWon >= 0) SavedData::SetInt(Game::completedLevelSaveData, lastWon);
    play("Golf");
  }
  // Level 7 is reached by saving 6 as the last won one. The first call in a test has to start the
  // program through open; later calls only load the scene again, so the number must be saved
  // before changeTo.
  void openLevel(int level) {
    SavedData::Init();
    if (!Game::Instance) return open(level - 1);
    SavedData::SetInt(Game::completedLevelSaveData, level - 1);
    changeTo("Golf");
  }
  void openAndWait(int lastWon) {
    open(lastWon);
    // A fatal assertion needs a function that returns void and ends just this helper. The calling
    // test goes on, which is why some tests check the loaded level again.
    ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 30));
  }
  // Holds finger 1 on the button for the given time. The last frame lets the game notice the
  // lifted finger before a next press puts the same finger down again. The point is worked out
  // anew for lifting, in case the button has moved on the screen.
  void press(GolfButton& button, double seconds) {
    Input::fingerDown(1, Hand::pointOf(*button.object));
    run(seconds);
    Input::fingerUp(1, Hand::pointOf(*button.object));
    frame();
  }
  // The number wraps round, so callers may simply count upwards: with 3 buttons, number 4 presses
  // the second one.
  void press(std::size_t button, double seconds) {
    const auto buttons = findAll<GolfButton>();
    press(*buttons[button % buttons.size()], seconds);
  }
  // Plays like a patient player: waits until the ball lies still, and then tries one button after the other.
  bool wins(double limit = 300) {
    std::size_t next = 0;
    const auto start = Time::game();
    while (Time::game() - start < limit && !game().winUI->isOpen()) {
      run(0.25);
      // A lost ball does not end the attempt. The advertisement brings a new one, and the level is
      // given up only if that ball does not arrive. Both conditions are needed, as the lose window
      // has to be gone before pressing goes on.
      if (game().loseUI->isOpen()) {
        game().loseUI->OnClickWatchAd();
        if (!runUntil([] { return game().IsBallInPlay() && !game().loseUI->isOpen(); }, 60)) return false;
      }
      if (!game().IsBallInPlay() || glm::length(ball()->velocity) > 0.4f) continue;
      // The presses last 1.2, 1.7 and 2.2 seconds in turn. With 2 buttons, a button meets the same
      // length again only after 6 presses.
      press(next, 1.2 + 0.5 * static_cast<double>(next % 3));  // different lengths, so that a ball that rolls to and fro finds a door open in the end
      ++next;
    }
    return game().winUI->isOpen();
  }
};

// ---- Every level

class GolfLevelTest : public GolfTest, public testing::WithParamInterface<int> {};

TEST_P(GolfLevelTest, CanBeWonByPressing) {
  openAndWait(GetParam() - 1);
  ASSERT_EQ(game().loadedLevel, GetParam());
  const int before = stars();
  EXPECT_TRUE(wins()) << "the ball lies at " << ball()->transform->position().x << ", " << ball()->transform->position().y;
  // The purse may hold stars from before, so the growth is compared: it must match the stars
  // collected in this level, neither fewer nor paid twice.
  EXPECT_EQ(stars() - before, game().GetLevelManager()->CollectedCount());
  EXPECT_EQ(SavedData::GetInt(Game::completedLevelSaveData), GetParam());
}

TEST_P(GolfLevelTest, CanBeWonBesideAThumbOnEitherButton) {
  // How many buttons there are is known only when the level has loaded. The loop therefore starts
  // with a count of 1 and learns the true one in its first round.
  for (std::size_t button = 0, buttons = 1; button < buttons; ++button) {
    openLevel(GetParam());
    ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 30));
    buttons = findAll<GolfButton>().size();
    // The thumb rests a little off the point that press uses, and as finger 9, so that it is not
    // mixed up with finger 1, which does the pressing. It stays down during the whole attempt.
    const auto thumb = Hand::pointOf(*findAll<GolfButton>()[button]->object) - glm::vec2(20, 20);
    Input::fingerDown(9, thumb);
    EXPECT_TRUE(wins()) << "the ball lies at " << ball()->transform->position().x << ", " << ball()->transform->position().y;
    Input::fingerUp(9, thumb);
  }
}

// Whatever was pressed before, some button still moves the ball on.
TEST_P(GolfLevelTest, NeverHoldsTheBallForGood) {
  openAndWait(GetParam() - 1);
  // The fixed seed gives the same series of random numbers in each run, so a failure can be
  // repeated.
  std::mt19937 chance(7);
  const auto buttons = findAll<GolfButton>();
  // Stops early when the ball has left play, whether the level is won or the ball lost.
  for (int i = 0; i < 300 && game().IsBallInPlay(); ++i) {
    // Presses last from 0.05 to 1.45 seconds, and the pauses after them from 0 to 1.4, so that
    // many come while the ball is still moving.
    press(*buttons[chance() % buttons.size()], 0.05 + 0.1 * static_cast<double>(chance() % 15));
    run(0.1 * static_cast<double>(chance() % 15));
  }
  // Goes on from whatever the random presses left behind: wins returns true at once if the win
  // window is already open, and replaces the ball if it was lost.
  EXPECT_TRUE(wins()) << "the ball lies at " << ball()->transform->position().x << ", " << ball()->transform->position().y;
}

// The end of the range is excluded, so levels 0 to 13 are played. A new level has to be added here
// by raising the 14.
INSTANTIATE_TEST_SUITE_P(All, GolfLevelTest, testing::Range(0, 14));

// With this seed the ball once leaned against the wall of the spring's shaft, sank through the platform and stayed below it.
TEST_F(GolfTest, ASpringNeverLetsTheBallThrough) {
  // The seed has to be set before the level opens, so that it also covers random numbers drawn
  // while loading.
  Random::seed(17);
  openAndWait(1);
  EXPECT_TRUE(wins()) << "the ball lies at " << ball()->transform->position().x << ", " << ball()->transform->position().y;
}

// One clear line for each fault, instead of one in each frame, and the rest of the level can be played.
TEST_F(GolfTest, AMistypedTemplateIsLeftOut) {
  // The damaged text has to be in place before the scene reads the level, hence prepare ahead of
  // openAndWait.
  prepare([] {
    auto level = Files::readText(projectFolder() + "/content/templates/golf/levels/Meadow 1.json");
    // Only the first place of each name is changed, so the first golf/Star becomes xgolf/Star and
    // later ones keep their name. Both names must occur in the level, since insert throws when
    // find has found nothing.
    for (const std::string name : {"golf/SlidingDoor", "golf/Star"}) level.insert(level.find(name), "x");
    Content::put("templates/golf/levels/Meadow 1.json", level);
  });
  expectError("Meadow 1, Bar 1: there is no template \"xgolf/SlidingDoor\"");
  expectError("Meadow 1, Star 1: there is no template \"xgolf/Star\"");
  // The star that was left out is missed a second time where it is looked up by name, which makes
  // three errors from two wrong names.
  expectError("nothing fitting is called \"Star 1\"");
  openAndWait(-1);
  run(1);
  // Counted after a second of play: an error repeated in each frame would push the number far
  // above three.
  EXPECT_EQ(logged(LogType::Error), 3);
}

// ---- Small children

class GolfChildTest : public GolfTest, public testing::WithParamInterface<int> {};

TEST_P(GolfChildTest, WinsByTapping) {
  constexpr int kTries = 10;
  int won = 0;
  openAndWait(GetParam() - 1);
  for (unsigned seed = 1; seed <= kTries; ++seed) {
    if (seed > 1) {
      // A won attempt saves its level, and the next start would then go on to the following one.
      // Choosing the level directly keeps all ten attempts on the same one.
      MinigameManager::Instance->debugSelectedLevel = GetParam();
      changeTo("Golf");
    }
    TappingChild child(*this, seed);
    // The order matters: wins plays the level, and lostBalls is read after it. An attempt with
    // three lost balls does not count, even if it was won.
    won += child.wins() && child.lostBalls <= 2;
  }
  // Eight of the ten seeds have to succeed, so one or two unlucky series of taps do not fail the
  // test.
  EXPECT_GE(won, 0.8 * kTries);
}

INSTANTIATE_TEST_SUITE_P(WithoutABridge, GolfChildTest, testing::Range(0, 12));  // a tap at the wrong moment takes a bridge away

// In these levels the ball lies on a spring or on a trapdoor, and nothing else can move it on.
TEST_F(GolfTest, TheShortestTapsStillMoveTheBall) {
  for (const int level : {2, 7, 8, 10}) {
    openLevel(level);
    ASSERT_EQ(game().loadedLevel, level);
    EXPECT_TRUE(TappingChild(*this, 1, 0.05).wins()) << level;
  }
}

// ---- Which level comes

TEST_F(GolfTest, GoesOnAfterTheLastWonLevelWhateverWasSaved) {
  const struct {
    const char* saved;
    int level;
  } cases[] = {{nullptr, 0}, {"2", 3}, {"", 0}, {"noise", 0}, {"-40", 0}, {"1;", 0}, {"99999999999999999999", 0}};
  for (auto& [saved, level] : cases) {
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    if (saved)
      SavedData::SetString(Game::completedLevelSaveData, saved);
    else
      SavedData::DeleteKey(Game::completedLevelSaveData);
    // The saved number is read when the scene starts, so the scene is loaded again for each case.
    if (!Game::Instance)
      play("Golf");
    else
      changeTo("Golf");
    EXPECT_EQ(game().loadedLevel, level) << (saved ? saved : "nothing");
    EXPECT_FALSE(game().isRepeating);
  }
  // Nothing can follow the greatest int, and adding one to it would overflow. The game has to
  // notice that no level is left and repeat one.
  SavedData::SetInt(Game::completedLevelSaveData, 2147483647);
  changeTo("Golf");
  EXPECT_TRUE(game().isRepeating);
}

TEST_F(GolfTest, ALevelCanBePlayedAgainOrFollowedByTheNext) {
  openAndWait(0);
  game().EndGame(true);
  run(1);
  // Level 1 has just been won, so the saved number alone would now lead to level 2. Restart must
  // bring level 1 again all the same.
  game().Restart();
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
  EXPECT_EQ(game().loadedLevel, 1);
  game().EndGame(true);
  run(1);
  EXPECT_TRUE(game().winUI->isOpen());
  // The level was ended right after the transition, before the ball came into play, and the win
  // must not let it go afterwards.
  EXPECT_FALSE(game().IsBallInPlay()) << "won before the ball was let go";
  game().NextLevel();
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
  EXPECT_EQ(game().loadedLevel, 2);
}

// ---- Every way out, at any moment

TEST_F(GolfTest, ThereIsAlwaysAWayOnAndAWayHome) {
  const std::vector<std::function<void()>> presses{[] { game().winUI->OnClickNext(); }, [] { game().winUI->OnClickTryAgain(); },
                                                   [] { game().ExitMiniGame(); }};
  // The list must start sorted, because next_permutation returns false after the last order. From
  // 0, 1, 2 it goes through all six.
  std::vector<std::size_t> order{0, 1, 2};
  double pause = 0.05;
  open(-1);
  do {
    if (!Game::Instance) changeTo("Golf");
    game().EndGame(true);  // the camera is still moving to its place
    for (const auto press : order) {
      // An earlier press may already have led home, and then there is no game left to press in.
      if (Game::Instance) presses[press]();
      run(pause);
    }
    pause = 0.5 - pause;  // alternates between short and long pauses, so that the last presses come while the screen is covered, or uncovered again
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive() && TouchControls::Instance->touchesEnabled(); }, 90));
    // Press 2 is the way home, while 0 and 1 both stay in golf. The later two presses must not
    // change what the first one began.
    EXPECT_EQ(Scenes::active(), order.front() == 2 ? "House" : "Golf") << "the first press counts";
  } while (std::next_permutation(order.begin(), order.end()));
}

TEST_F(GolfTest, CarelessFingersAlwaysFindAWay) {
  // Touches may also stay off because a window covers the house. That counts as settled, since the
  // window can be closed, as is done below.
  const auto isSettled = [] {
    return !SceneTransitionManager::Instance->IsTransitionActive() && (TouchControls::Instance->touchesEnabled() || UIManager::IsHouseCovered());
  };
  open(9);
  CarelessFingers fingers(*this, 3);
  for (int i = 0; i < CarelessFingers::rounds(2) && !HasFailure(); ++i) {
    fingers.storm(600);
    // Fingers that the storm left on the screen are taken away before the game is given time to
    // settle.
    Input::cancelFingers();
    ASSERT_TRUE(runUntil(isSettled, 90));
    // The fingers may have gone home and opened a window there, which blocks the house until it is closed.
    if (const auto window = Game::Instance ? Ref<UserInterfaceBase>() : UIManager::Instance->GetActiveWindow()) {
      // The window gets time to finish opening or closing before it is told to close.
      ASSERT_TRUE(runUntil([&] { return !window->isMoving(); }, 5));
      window->Close();
      ASSERT_TRUE(runUntil([] { return TouchControls::Instance->touchesEnabled(); }, 5));
    }
    if (!Game::Instance) changeTo("Golf");
    // From each of these three the player can go on: with a ball, with a new ball or with the next
    // level.
    EXPECT_TRUE(runUntil([] { return game().IsBallInPlay() || game().loseUI->isOpen() || game().winUI->isOpen(); }, 30));
  }
}

class GolfSittings : public Sittings {
 protected:
  void come() {
    begin("Golf", [] { SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult); });
    // Here game() is the running sitting, not the GameManager as in GolfTest; that one is reached
    // through Game::Instance.
    ASSERT_TRUE(game().runUntil([] { return Game::Instance->IsBallInPlay(); }, 30));
  }
  static void collect(std::size_t star) {
    // Brings the star to the ball, so that the game collects it in its usual way without anybody
    // steering.
    Game::Instance->GetLevelManager()->GetRewards()[star].reward->transform->setPosition(Game::Instance->playerBall->transform->position());
  }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  static int collected() { return Game::Instance->GetLevelManager()->CollectedCount(); }  // a collected star may still be on its way to the counter
};

TEST_F(GolfSittings, WhatWasWonStaysWonWheneverTheGameIsKilled) {
  come();
  for (std::size_t star = 0; star < Game::Instance->GetLevelManager()->GetRewards().size(); ++star)
    if (Game::Instance->GetLevelManager()->GetRewards()[star].reward) collect(star);
  // With the rewards collected the level is over, and so the ball leaves play. The next sitting
  // then starts with level 1.
  ASSERT_TRUE(game().runUntil([] { return !Game::Instance->IsBallInPlay(); }, 5));
  int won = stars();
  EXPECT_EQ(won, collected());
  kill();  // while the win window opens

  come();
  EXPECT_EQ(Game::Instance->loadedLevel, 1);
  // The purse must hold what was won before the kill. The ball may already have rolled over stars
  // of the new level, so these are added.
  EXPECT_EQ(stars(), won + collected());
  Game::Instance->OnBallFallIntoLava();
  game().run(1);
  won = stars();
  kill();  // while the lose window is open

  come();
  // A lost ball is no progress and no step back: the same level comes again.
  EXPECT_EQ(Game::Instance->loadedLevel, 1);
  EXPECT_EQ(stars(), won + collected());
}

// ---- The view

TEST_F(GolfTest, AllOfALevelsWidthIsSeenInEveryWindowAndTheLandscapeFillsIt) {
  openAndWait(1);
  for (const glm::ivec2 window : {glm::ivec2(1480, 680), {1024, 768}, {800, 800}}) {
    Screen::setSize(window.x, window.y);
    run(0.2);
    const auto& landscape = *game().backgroundSpriteRenderer;
    const auto picture = landscape.sprite->bounds().size() * glm::vec2(landscape.transform->worldScale());
    // The camera's size is half the height of the view. In the square window the aspect is 1, so a
    // width of more than 17 needs a size above 8.5, whereas wider windows manage with less.
    const glm::vec2 view = 2 * Camera::main()->size * glm::vec2(Screen::aspect(), 1);
    EXPECT_GT(view.x, 17) << window.x;
    EXPECT_NEAR(picture.x, view.x, 0.01f) << window.x;
    EXPECT_NEAR(picture.y, view.y, 0.01f) << window.x;
  }
}

// ---- A lost ball

TEST_F(GolfTest, ABallIsLostOnceAndReplacedAfterAnAdvertisement) {
  openAndWait(-1);
  // Gravity is changed before the loss, so that the last check can show that the new ball starts
  // with it pointing down again.
  game().ChangeBallGravity();
  const auto lost = game().playerBall;
  game().OnBallFallIntoLava();
  run(1);
  // The same ball is reported lost a second time, which must not open a second window or cost
  // another ball.
  game().OnFallOutOfBounds();
  run(1);
  EXPECT_TRUE(game().loseUI->isOpen());
  // A star is laid on the lost ball, which must no longer collect anything.
  game().GetLevelManager()->GetRewards().front().reward->transform->setPosition(lost->transform->position());
  run(0.3);
  EXPECT_EQ(game().GetLevelManager()->CollectedCount(), 0);

  game().loseUI->OnClickWatchAd();
  ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 60));
  run(1);
  // The reference turns false once its object is destroyed, so the old ball must be gone and not
  // just hidden.
  EXPECT_FALSE(lost);
  EXPECT_FALSE(game().loseUI->isOpen());
  EXPECT_FALSE(game().winUI->isOpen());
  EXPECT_LT(Physics2D::gravity().y, 0);
}

// The button that opens a gate also brings the bridge behind it.
TEST_F(GolfTest, WhateverOpensAGateBringsTheBridgeBehindIt) {
  for (const int level : {12, 13}) {
    openLevel(level);
    ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 30));
    // The second ball must find a gate and a bridge that work again after the first one has used
    // them.
    for (int balls = 0; balls < 2; ++balls) {
      run(6);
      const float before = ball()->transform->position().y;
      press(0, 0.2);
      // Falling 6 below the place where it lay means that the ball has passed the gate and the
      // bridge.
      EXPECT_TRUE(runUntil([&] { return ball()->transform->position().y < before - 6; }, 12)) << level << ": it gets past the lava";
      EXPECT_TRUE(game().IsBallInPlay()) << level;
      // Thrown away on purpose, to get the next ball through the advertisement.
      game().OnFallOutOfBounds();
      run(1);
      game().loseUI->OnClickWatchAd();
      ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 60));
    }
  }
}

// The ball lies below one of the course's arms, which gives way to a ball that falls hard.
TEST_F(GolfTest, ABallBelowAnArmIsLost) {
  for (const auto& [level, x] : {std::pair(1, 2.0f), {5, 2.0f}, {6, -2.0f}}) {
    openLevel(level);
    ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 30));
    ball()->transform->setPosition({x, -4.7f, 0});
    EXPECT_TRUE(runUntil([] { return game().loseUI->isOpen(); }, 8)) << level;
  }
}

TEST_F(GolfTest, WithoutAnAdvertisementTheWindowStaysAndLeadsHome) {
  // The script has to be set before the game asks for an advertisement. With NoFill there is none
  // to show, so no new ball may be given.
  IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
  openAndWait(-1);
  game().OnBallFallIntoLava();
  run(1);
  game().loseUI->OnClickWatchAd();
  run(1);
  EXPECT_TRUE(game().loseUI->isOpen());
  game().loseUI->OnClickExitButton();
  EXPECT_TRUE(runUntil([] { return static_cast<bool>(HouseController::Instance); }, 60));
}

// ---- The tour of the level

TEST_F(GolfTest, ATapSkipsTheTourAlsoBesideARestingThumb) {
  // Uses open and not openAndWait, which would return only when the tour is over.
  open(-1);
  Input::fingerDown(9, {20, 20});
  run(0.2);
  hand.tap({640, 400});
  // The limit of 1 second, instead of the usual 30, shows that the tour was cut short and did not
  // end by itself.
  EXPECT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 1));
}

// ---- Buttons

TEST_F(GolfTest, AnArmStaysUpForTheFingerThatHoldsItUntilALaterOneIsLifted) {
  openAndWait(0);
  const auto arm = find<Flipper>()->rotatingRigidBody->transform;
  const auto place = Hand::pointOf(*find<GolfButton>()->object);
  // Measures a point two units from the arm's origin, because the origin itself does not rise when
  // the arm turns about it.
  const auto height = [&] { return arm->toWorld({-2, 0, 0}).y; };
  run(0.5);
  const float low = height();
  Input::fingerDown(1, place);
  run(1);
  hand.tap(place + glm::vec2(30, 0));
  run(5);
  EXPECT_GT(height(), low + 0.5f) << "a quick second finger does not matter";
  // Finger 2 comes later and stays longer than the quick tap, so it takes the arm over: lifting it
  // lowers the arm although finger 1 is still down. The second round shows that it can raise the
  // arm again.
  for (int taps = 0; taps < 2; ++taps) {
    Input::fingerDown(2, place + glm::vec2(30, 0));
    run(0.5);
    EXPECT_GT(height(), low + 0.5f);
    Input::fingerUp(2, place + glm::vec2(30, 0));
    run(0.5);
    EXPECT_NEAR(height(), low, 0.1f) << "the first finger only rests there";
  }
}

TEST_F(GolfTest, AWindowTakesThePressAway) {
  openAndWait(0);
  const auto arm = find<Flipper>()->rotatingRigidBody->transform;
  const auto button = find<GolfButton>();
  const auto height = [&] { return arm->toWorld({-2, 0, 0}).y; };
  run(0.5);
  const float low = height();
  for (int finger : {1, 3}) Input::fingerDown(finger, Hand::pointOf(*button->object));
  run(0.5);
  EXPECT_GT(height(), low + 0.5f);
  // Losing the ball opens the window while both fingers are still down, and the arm must sink
  // without either being lifted.
  game().OnBallFallIntoLava();
  run(1);
  EXPECT_NEAR(height(), low, 0.1f);
  Input::cancelFingers();

  // The point is kept, so that the same spot can be pressed while the controls are hidden below a
  // window.
  const auto place = Hand::pointOf(*button->object);
  const auto leavesAllAlone = [&] {
    Input::fingerDown(2, place);
    run(0.5);
    EXPECT_NEAR(height(), low, 0.1f);
    Input::fingerUp(2, place);
    run(0.1);
    EXPECT_FALSE(game().controls->isActiveItself()) << "the window has its own";
  };
  leavesAllAlone();
  game().loseUI->OnClickWatchAd();
  ASSERT_TRUE(runUntil([] { return game().IsBallInPlay(); }, 60));
  EXPECT_TRUE(game().controls->isActiveItself());
  run(1);
  Input::fingerDown(1, place);
  run(0.5);
  EXPECT_GT(height(), low + 0.5f) << "the button works for the new ball";
  Input::fingerUp(1, place);
  run(0.5);
  game().EndGame(true);
  // Leaves the win window time to open, so that the same check as below the lose window can be
  // made.
  run(6);
  leavesAllAlone();
  // The count runs over the whole test, with its lost ball and its won level, and the sound may
  // have started just once.
  EXPECT_EQ(static_cast<SilentOutput&>(Audio::output()).starts["bang"], 1);
}
