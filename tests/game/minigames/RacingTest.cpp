/*
 * Plays the raft race in its own scene and checks rafts, hops, boosters, falls, the podium and
 * what is saved. Usually a test writes the grown creatures to SavedData, opens the race, waits for
 * its start and then clears lanes or spawns rafts until the situation is known. The helpers of the
 * fixture reach the game through Game::Instance, so the race scene must be open before they are
 * used. Three fixtures with parameters repeat one test under several conditions, RaceSittings
 * kills and restarts the game between steps, and the last tests run whole races with random input.
 */
#include "engine/ads/AdScreen.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/PairNotices.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/racing/BackgroundGeneration.h"
#include "game/minigames/racing/BoosterRewardUI.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/minigames/racing/PetsRacingLoseUI.h"
#include "game/minigames/racing/PetsRacingUI.h"
#include "game/minigames/racing/PetsRacingWinUI.h"
#include "game/minigames/racing/RacingCoinGeneratorBooster.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/minigames/SlidingTap.h"

using namespace nibbets;
using namespace nibbets::PetsRacing;
using Game = nibbets::PetsRacing::GameManager;
using Raft = nibbets::PetsRacing::Platform;

// The cat over the water, with the dog and the rabbit beside it.
class RacingTest : public PlayingTest {
 protected:
  // These helpers dereference without asking, so they need an open race. Tests in which the player
  // may have gone home ask Game::Instance first.
  static Game& game() { return *Game::Instance; }
  static LevelGenerator& course() { return *game().levelGenerator; }
  static PlayerNibbet& player() { return *game().GetPlayerNibbet(); }
  static int stars() { return CurrencyManager::Instance->GetCurrencyAmount("star"); }
  // Both flags are needed: a race that has started is paused while the wheel is open or the window
  // in the water is shown, and gameStarted alone does not tell that.
  static bool isRacing() { return game().gameStarted && !game().gamePaused; }
  // Has to come before the race opens, because the race finds its creatures in these entries. With
  // cat, dog and rabbit the cat is the player and the other two are its rivals.
  static void owns(const std::vector<std::string>& adults) {
    SavedData::Init();
    for (auto& key : adults) SavedData::SetInt("Unlocked_Animal_" + key, AnimalManager::Adult);
  }
  // Lets a loop over several races call the same helper each time: the first race starts with
  // play, a later one is a change of scene. Unlike begin, it does not wait for the start.
  void openRace() {
    if (Game::Instance)
      changeTo("PetsRacing");
    else
      play("PetsRacing");
  }
  void begin(const std::vector<std::string>& adults = {"cat", "dog", "rabbit"}) {
    owns(adults);
    play("PetsRacing");
    ASSERT_TRUE(runUntil([] { return game().gameStarted; }, 10));
  }
  // Lets the creature hop into the water beyond the last lane that has rafts.
  void fallIn() {
    // The lane is read from currentPlatform in the next line, so a hop that is still under way has
    // to end first.
    ASSERT_TRUE(runUntil([] { return !player().IsJumping(); }, 3));
    // The lanes above the creature lose their rafts, so a hop upwards finds water. From lane 1 of
    // three this empties lane 2; from the top lane there is nothing to empty, and the hop leaves
    // the course.
    for (int lane = player().currentPlatform->GetLane() + 1; lane < course().GetNumberOfLanes(); ++lane) course().RemovePlatformsInLane(lane);
    frame();                        // until then the creature could still land on them
    game().playerHasHopped = true;  // before its first hop the creature would wait for a raft
    player().OnPressButton(JumpDirection::UP);
    ASSERT_TRUE(runUntil([] { return game().LosePanel->isOpen(); }, 10));
  }
  void retry() {
    hand.tap(*findObject("Retry"));
    // The wait is long because an advertisement may come between the tap and the race. The window
    // must have closed as well, since a test goes on to play at once.
    ASSERT_TRUE(runUntil([] { return isRacing() && !game().LosePanel->isOpen(); }, 60));
  }
  // The most that two rafts of the same lane overlap.
  static float deepestOverlap() {
    float deepest = 0;
    const auto all = course().GetAllSpawnedPlatforms();
    for (auto& one : all)
      for (auto& other : all) {
        // Extents are half widths, so two rafts overlap by the sum of their extents minus the
        // distance of their centres. With extents of 3 each, a distance of 5 gives 1, and a
        // distance of 7 gives -1, which leaves the 0 in place. Asking for way >= 0 looks at a pair
        // from the rear raft and skips the mirrored case.
        const float way = other->transform->position().x - one->transform->position().x;
        if (one != other && one->GetLane() == other->GetLane() && way >= 0)
          deepest = std::max(deepest, one->GetExtents() + other->GetExtents() - way);
      }
    return deepest;
  }
  // Waits until the player's two friends ride their first rafts, and lets them decide nothing by themselves from then on.
  Ref<Raft> emptyRaftForThree() {
    constexpr int kShortest = 2;
    // EXPECT instead of ASSERT, because GoogleTest allows ASSERT only in functions that return
    // void, and this one returns a raft.
    EXPECT_TRUE(runUntil([] { return game().gameStarted && course().GetEnemies().size() == 2; }, 10));
    const auto haveSettled = [] { return std::ranges::all_of(course().GetEnemies(), [](auto& each) { return each->IsAtTheEndOfPlatform(); }); };
    EXPECT_TRUE(runUntil(haveSettled, 20));
    course().PauseEnemies(true);
    // The arguments that matter here are the kind of raft, the lane, the speed and x. With speed 0
    // the raft waits at 50 until the test puts its riders on it. The result can be empty, so the
    // callers check it before they use it.
    return course().SpawnPlatform(kShortest, 0, 0, 50.f, false);
  }
  // Three rafts that lie still, one in each lane; no others come. The player's creature stands on the middle one.
  std::vector<Ref<Raft>> threeRafts() {
    // With this flag set, a hop does not wait for a raft, and both arrows are shown wherever the
    // rafts are.
    game().playerHasHopped = true;
    // Clearing the lanes leaves the raft on which the player stands. It is remembered here so that
    // it can be destroyed by itself later.
    const auto left = player().currentPlatform;
    std::vector<Ref<Raft>> rafts;
    for (int lane = 0; lane < 3; ++lane) {
      course().RemovePlatformsInLane(lane);
      rafts.push_back(course().SpawnPlatform(0, lane, 0, 50.f, false));
    }
    // The generator is switched off after it has made the three rafts; otherwise new ones would
    // drift into the lanes.
    course().setEnabled(false);
    // The player changes rafts before the old one is destroyed. In the other order it would lose
    // the ground under its feet.
    board(rafts[1]);
    course().DestroyPlatform(left);
    run(1);
    return rafts;
  }
  // The place is relative to the raft: x 0 is its middle, and the raft's own offset is the height
  // at which a creature stands. No hop is needed, so a test can put the creature back at any time.
  static void board(const Ref<Raft>& raft) { player().AttachToPlatform(raft, {0, raft->GetYOffset()}, true, JumpDirection::DOWN); }
  // Two new rafts in one lane, with these speeds. All others stop, and no more rafts come.
  std::pair<Ref<Raft>, Ref<Raft>> twoRafts(float behind, float ahead) {
    // Taking back the start keeps new rafts away, and stopping the others leaves these two as the
    // ones that move. They begin 12 apart, at 40 and 52, in the same lane.
    game().gameStarted = false;
    for (auto& raft : course().GetAllSpawnedPlatforms()) raft->SetMoving(false);
    const auto first = course().SpawnPlatform(0, 0, behind, 40.f, false), second = course().SpawnPlatform(0, 0, ahead, 52.f, false);
    return {first, second};
  }
};

// ---- Rafts

struct MeetingCase {
  const char* what;
  float behind, ahead;
  // catchesUp goes to SetSpeed and marks the rear raft as one that is hurried along.
  // aheadHearsFirst chooses which of the two rafts is told of the meeting first.
  bool catchesUp, aheadHearsFirst;
  float behindAfter, aheadAfter;
};

TEST_F(RacingTest, RaftsThatMeetExchangeTheirSpeedsOnce) {
  begin({"cat"});
  // The first two cases swap 3 and 1, whoever hears of it first. In the third the front raft is
  // faster already, so a swap would drive them together; instead they part by half a unit each, to
  // 0.5 and 3.5. The hurried raft of the last case does not hand on its 20: it drops to 2, and the
  // one in front goes on with 1.
  for (const auto& each : {MeetingCase{"a faster one runs into a slower one", 3, 1, false, false, 1, 3},
                           MeetingCase{"and is told of it second", 3, 1, false, true, 1, 3},
                           MeetingCase{"the front one is faster already", 1, 3, false, true, 0.5f, 3.5f},
                           MeetingCase{"a friend is rushed to the finish", 20, 2, true, false, 2, 1}}) {
    const auto [behind, ahead] = twoRafts(each.behind, each.ahead);
    behind->SetSpeed(each.behind, each.catchesUp);
    const auto first = each.aheadHearsFirst ? ahead : behind, second = each.aheadHearsFirst ? behind : ahead;
    // In a collision both rafts get a notice. The second call must therefore change nothing: a
    // second swap would turn 1 and 3 back into 3 and 1, and the rafts would go on into each other.
    first->HitPlatform(second);
    second->HitPlatform(first);
    EXPECT_FLOAT_EQ(behind->GetPlatformSpeed(), each.behindAfter) << each.what;
    EXPECT_FLOAT_EQ(ahead->GetPlatformSpeed(), each.aheadAfter) << each.what;
    // The next pair is spawned at the same two places in the same lane, so this pair has to be
    // gone by then.
    course().DestroyPlatform(behind);
    course().DestroyPlatform(ahead);
    run(0.1);
  }
}

class RaftMeetingTest : public RacingTest, public testing::WithParamInterface<bool> {
 protected:
  void SetUp() override { PairNotices::tellSecondFirst(GetParam()); }
  void TearDown() override {
    // The order of the notices is a static setting that outlives the fixture, so it is put back
    // for the tests that follow.
    PairNotices::tellSecondFirst(false);
    RacingTest::TearDown();
  }
};

// The raft in front slows down again and again.
TEST_P(RaftMeetingTest, NoneDriftsThroughAnother) {
  begin({"cat"});
  const auto [behind, ahead] = twoRafts(3, 1);
  for (int i = 0; i < 4; ++i) {
    // At speeds 3 and 1 the rear raft gains 2 units a second, which is the whole distance of 12
    // between the centres in six seconds. As the rafts have a width, they meet earlier, within
    // this run.
    run(6);
    const float gap = ahead->transform->position().x - behind->transform->position().x;
    // Two rafts of equal size touch when their centres are two extents apart. The 0.3 allows for a
    // small overlap before the meeting is noticed.
    EXPECT_GT(gap, 2 * behind->GetExtents() - 0.3f) << i;
    // The meeting has made the front raft the faster one. New speeds of 0.3 and 2.5 bring the rear
    // one up again for the next round.
    ahead->SetSpeed(0.3f, false);
    behind->SetSpeed(2.5f, false);
  }
}

INSTANTIATE_TEST_SUITE_P(EitherHearsFirst, RaftMeetingTest, testing::Bool());

// Scenes choose how many lanes their course has.
TEST_F(RacingTest, OtherNumbersOfLanesFindTheirPlace) {
  begin();
  // Number of lanes, then the heights of the lowest and the highest lane. Two lanes and four lanes
  // lie 2 apart around 0; six lanes from -4 to 3.5 have five gaps, so they move together to 1.5. A
  // single lane lies at -4 and is the lowest and the highest at once.
  for (const auto& [lanes, lowest, highest] : {std::tuple(2, -1.f, 1.f), {4, -3.f, 3.f}, {6, -4.f, 3.5f}, {1, -4.f, -4.f}}) {
    course().call("SetNumberOfLanes", {lanes});
    for (const auto& [lane, height] : {std::pair(0, lowest), {lanes - 1, highest}}) {
      const auto raft = course().SpawnPlatform(0, lane, 0, 40.f + 6 * static_cast<float>(lanes), false);
      ASSERT_TRUE(raft) << lane << " of " << lanes;
      EXPECT_FLOAT_EQ(raft->transform->position().y, height) << lane << " of " << lanes;
      course().DestroyPlatform(raft);
    }
    // Lanes count from 0, so the number of lanes is the first one that does not exist, and no raft
    // comes of it.
    EXPECT_FALSE(course().SpawnPlatform(0, lanes, 0, 50.f, false));
  }
}

// ---- Hopping

TEST_F(RacingTest, HopsWhereTheFingerPointsButNotBelowTheWheel) {
  begin({"cat"});
  run(0.1);
  const int middle = player().currentPlatform->GetLane();
  // The creature's height on the screen is asked at this moment, and the tap goes 200 pixels above
  // it. What counts is whether the finger is above or below the creature, not how far to the side
  // it is.
  hand.tap({300, Camera::main()->worldToScreen(player().transform->position()).y + 200});
  run(1);
  EXPECT_EQ(player().currentPlatform->GetLane(), middle + 1);
  hand.drag({300, 400}, {300, 330});
  run(1);
  EXPECT_EQ(player().currentPlatform->GetLane(), middle);

  game().racingUI->OpenBoosterRewardUI();
  run(0.5);
  EXPECT_TRUE(game().gamePaused);
  // The wheel covers the race now. A swipe and a key that would each cause a hop otherwise must be
  // ignored, and the key is up again before the race goes on.
  hand.drag({300, 400}, {300, 200});
  Input::keyDown(Key::Up);
  run(0.2);
  Input::keyUp(Key::Up);
  EXPECT_EQ(player().currentPlatform->GetLane(), middle);
  ASSERT_TRUE(runUntil([] { return isRacing(); }, 10));
  // Looked at once more after the race has resumed: a hop that was asked for under the wheel must
  // not be kept and carried out late.
  run(1);
  EXPECT_EQ(player().currentPlatform->GetLane(), middle);
}

struct SwipeCase {
  const char* what;
  glm::ivec2 window;
  float way;  // pixels upwards
  // beginsInAir lets the finger come down during a hop from the lowest raft to the middle one.
  // withThumb keeps a second finger resting in the corner during the swipe.
  bool beginsInAir, withThumb;
  int lane;  // in which the creature is afterwards
};

// Each swipe takes place on the side that a tap there would not mean.
TEST_F(RacingTest, ASwipeCountsByItsDirection) {
  begin({"cat"});
  const auto rafts = threeRafts();
  // What counts as a swipe depends on the height of the window. At 720 pixels, 70 is a swipe and
  // 50 is a tap; at 1440, 130 is a swipe and 100 is still a tap; at 480, 45 is enough. The limit
  // thus lies between about 7 and 9 percent of the height. The two short ones end in lane 0
  // because they count as taps below the creature.
  for (const auto& each :
       {SwipeCase{"usual", {1280, 720}, 70, false, false, 2}, SwipeCase{"begun in the air", {1280, 720}, -100, true, false, 0},
        SwipeCase{"begun in the air", {1280, 720}, 100, true, false, 2}, SwipeCase{"beside a thumb", {1280, 720}, 100, false, true, 2},
        SwipeCase{"in a low window", {800, 480}, 45, false, false, 2}, SwipeCase{"in a sharp window", {2560, 1440}, 130, false, false, 2},
        SwipeCase{"so short that it is a tap", {1280, 720}, 50, false, false, 0},
        SwipeCase{"as short in a sharp window", {2560, 1440}, 100, false, false, 0}}) {
    Screen::setSize(each.window.x, each.window.y);
    // For a swipe begun in the air the creature starts on the lowest raft, and the hop below takes
    // it to the middle one. Both kinds of case therefore swipe from the middle, and the expected
    // lanes can be compared.
    board(rafts[each.beginsInAir ? 0 : 1]);
    run(0.5);
    if (each.withThumb) Input::fingerDown(9, {20, 20});
    frame();
    if (each.beginsInAir) player().OnPressButton(JumpDirection::UP);
    run(0.1);
    ASSERT_EQ(player().IsJumping(), each.beginsInAir);
    // An upward swipe starts below the middle raft and a downward one above it, by 0.3 of the
    // window height, which is 216 pixels at 720. If the game took the swipe for a tap, the
    // creature would hop the wrong way and the lane would show it.
    const float height = Camera::main()->worldToScreen(rafts[1]->transform->position()).y, side = each.way > 0 ? -0.3f : 0.3f;
    const glm::vec2 from(300, height + side * static_cast<float>(each.window.y)), to = from + glm::vec2(0, each.way);
    Input::fingerDown(1, from);
    // The finger is down already but moves only after the landing, so a finger that was put down
    // during a hop must still be followed afterwards.
    ASSERT_TRUE(runUntil([] { return !player().IsJumping(); }, 2));
    Input::fingerMove(1, to);
    frame();
    Input::fingerUp(1, to);
    run(1);
    EXPECT_EQ(player().currentPlatform->GetLane(), each.lane) << each.what << ", " << each.way;
    // Also lifts the thumb, which would otherwise rest on the screen in the next case.
    Input::cancelFingers();
    frame();
  }
}

TEST_F(RacingTest, ATapThatSlidesOnAnArrowIsAHop) {
  begin({"cat"});
  const auto rafts = threeRafts();
  // Odd rounds tap the upper arrow and must end on the highest raft, even rounds the lower arrow
  // and the lowest raft. Each round starts from the middle again.
  for (int i = 0; i < 40; ++i) {
    board(rafts[1]);
    slidingTap(*this, thing(i % 2 ? "UpArrow" : "DownArrow"));
    run(0.6);
    EXPECT_EQ(player().currentPlatform, rafts[i % 2 ? 2 : 0]) << i;
  }
}

// A child taps every arrow it sees, and must not fall into the water with its first hop.
TEST_F(RacingTest, UntilTheFirstHopAnArrowIsThereOnlyWithARaftOnItsSide) {
  begin({"cat", "dog", "rabbit"});
  int alone = 0, wrong = 0;
  for (int i = 0; i < 600; ++i) {
    frame();
    const bool up = static_cast<bool>(findObject("UpArrow")), down = static_cast<bool>(findObject("DownArrow"));
    // alone counts the frames without an arrow, and wrong those in which an arrow and the reach of
    // a raft disagree. The first number shows that the race had such gaps at all: without them,
    // arrows that are simply always there would pass as well.
    alone += !up && !down;
    wrong += up != player().CanReachRaft(JumpDirection::UP) || down != player().CanReachRaft(JumpDirection::DOWN);
  }
  EXPECT_GT(alone, 60);
  EXPECT_LT(wrong, 10);  // one frame each time that a raft comes within reach or leaves it
  ASSERT_TRUE(runUntil([] { return findObject("UpArrow") || findObject("DownArrow"); }, 20));
  hand.tap(*(findObject("UpArrow") ? findObject("UpArrow") : findObject("DownArrow")));
  run(2);
  EXPECT_FALSE(player().IsInWater());
  // The rule ends with the first hop: from then on both arrows are there.
  EXPECT_TRUE(findObject("UpArrow") && findObject("DownArrow"));
}

TEST_F(RacingTest, AnArrowThatIsHeldWhileItsRaftDriftsByStillHops) {
  for (int race = 0; race < 4; ++race) {
    if (Game::Instance)
      changeTo("PetsRacing");
    else
      begin({"cat"});
    ASSERT_TRUE(runUntil([] { return findObject("UpArrow") || findObject("DownArrow"); }, 30));
    const bool upwards = static_cast<bool>(findObject("UpArrow"));
    // The point is noted while the arrow is still there. Before the first hop the arrow goes when
    // its raft goes, and the finger has to be lifted at the same place.
    const auto place = Hand::pointOf(thing(upwards ? "UpArrow" : "DownArrow"));
    Input::fingerDown(1, place);
    run(0.2);
    // Takes away the raft for which the arrow was shown, and the others in its lane, while the
    // finger is still down.
    course().RemovePlatformsInLane(player().currentPlatform->GetLane() + (upwards ? 1 : -1));
    run(0.5);
    EXPECT_FALSE(player().CanReachRaft(upwards ? JumpDirection::UP : JumpDirection::DOWN));
    Input::fingerUp(1, place);
    // The lifted finger asks for a hop that has no raft yet. The wish has to be kept until the
    // next raft comes within reach, which may take a while.
    EXPECT_TRUE(runUntil([] { return game().playerHasHopped; }, 25)) << race;
    run(1);
    EXPECT_FALSE(player().IsInWater() || player().IsOut()) << race;
  }
}

// Around the arrows lie the large areas above and below the creature, which may mean the other direction.
TEST_F(RacingTest, AFingerBesideAnArrowMeansTheArrow) {
  begin({"cat"});
  // Both arrows are wanted at once, and before the first hop each would depend on a raft.
  game().playerHasHopped = true;
  run(0.2);
  for (const char* name : {"UpArrow", "DownArrow"}) {
    const auto& arrow = thing(name);
    const auto rect = UiRect::of(findObject(name).get());
    for (const glm::vec2 way : {glm::vec2(-1, 0), glm::vec2(1, 0)}) {
      // A point 10 units outside the left or right edge of the arrow's rectangle, at the height of
      // its centre.
      const auto beside = rect->screenPoint(rect->rect().center() + way * (rect->width() / 2 + 10));
      const auto elements = find<EventSystem>()->elementsUnder(beside);
      ASSERT_FALSE(elements.empty());
      // The front element is the one that gets the touch. It has to belong to the arrow's own
      // branch of the tree; otherwise the large area behind it would decide the direction.
      EXPECT_TRUE(elements.front()->transform->isBelow(arrow.transform)) << name << ", " << way.x;
    }
  }
}

// The hand shows a hop onto a raft that has drifted past when the child copies it. The hop then waits for the next raft, also for a
// player who has no other creatures yet.
TEST_F(RacingTest, WhoeverCopiesTheHandLateHopsOntoTheNextRaft) {
  for (int race = 0; race < 12; ++race) {
    if (Game::Instance)
      changeTo("PetsRacing");
    else
      begin({"cat"});
    ASSERT_TRUE(runUntil([] { return static_cast<bool>(findObject("Hint hand")); }, 30)) << race;
    // The second between the hand and its copy is what lets the raft drift on. Odd races then
    // swipe and even ones use the key, so both kinds of input have to wait for a raft.
    run(1);
    if (race % 2) {
      hand.drag({300, 300}, {300, 400});
    } else {
      Input::keyDown(Key::Up);
      frame();
      Input::keyUp(Key::Up);
    }
    EXPECT_TRUE(runUntil([] { return game().playerHasHopped; }, 5)) << race;
    run(1);
    EXPECT_FALSE(player().IsInWater() || player().IsOut()) << race;
  }
}

// ---- What lies on the rafts, and what helps

TEST_F(RacingTest, StarsAndShellsBelongToWhoeverLandsThere) {
  begin({"cat"});
  const auto above = course().GetPlatformsInLane(2);
  // Nobody knows in advance on which raft the creature will land, so those of lane 2 that are
  // empty get a coin.
  for (auto& raft : above)
    if (!raft->itemOnPlatform) course().SpawnCoinOnPlatform(raft);
  const int had = stars();
  player().OnPressButton(JumpDirection::UP);
  ASSERT_TRUE(runUntil([&] { return stars() == had + 1; }, 3));
  // The creature stays on the raft for two more seconds, and the count must not rise again while
  // it stands where the star was.
  run(2);
  EXPECT_EQ(stars(), had + 1);
}

// Children tap everything twice or more, and sometimes two boosters after each other.
TEST_F(RacingTest, ABoosterThatIsTappedOnAndOnIsSpentOnce) {
  owns({"cat"});
  // The amounts stand in the order paddle, spring, coin generator.
  SavedData::SetString(BoosterController::BOOSTERS_SAVEDATA_CONTAINER_KEY, "9|9|9");
  play("PetsRacing");
  auto& boosters = *game().boosterController;
  // Holds the button for 0.1 seconds and waits 0.2 after it. The length of a frame can be chosen,
  // because a tap of six short frames may be handled differently from one of two long ones.
  const auto tap = [&](const char* button, double frameTime) {
    Input::fingerDown(1, Hand::pointOf(thing(button)));
    run(0.1, frameTime);
    Input::fingerUp(1, Hand::pointOf(thing(button)));
    run(0.2, frameTime);
  };
  for (int taps = 0; taps < 15; ++taps) tap("Star button", 1.0 / 60);  // the first ones come before the start
  // Fifteen taps without a longer pause count as one, so 9 has become 8.
  int left = 8;
  EXPECT_EQ(boosters.GetBoosterAmount(Boosters::CoinGenerator), left);
  ASSERT_TRUE(runUntil([] { return game().gameStarted && player().IsAtTheEndOfPlatform(); }, 15));
  run(0.6);
  // A pause of 0.6 seconds ends a series of taps. Each series costs one booster, whether it has
  // one, two or five taps, so the six series of both loops lead from 8 down to 2.
  for (const double frameTime : {1.0 / 60, 0.05})
    for (const int taps : {1, 2, 5}) {
      for (int i = 0; i < taps; ++i) tap("Star button", frameTime);
      EXPECT_EQ(boosters.GetBoosterAmount(Boosters::CoinGenerator), --left) << taps << " taps";
      run(0.6, frameTime);
    }
  // Different boosters do not swallow each other's taps: one paddle and one more coin generator
  // are spent, although the second tap follows at once.
  tap("Paddle button", 1.0 / 60);
  tap("Star button", 1.0 / 60);
  EXPECT_EQ(boosters.GetBoosterAmount(Boosters::Paddle), 8);
  EXPECT_EQ(boosters.GetBoosterAmount(Boosters::CoinGenerator), left - 1);
}

TEST_F(RacingTest, EachBoosterHelpsForAWhileAndIsSpentOnce) {
  owns({"cat"});
  SavedData::SetString(BoosterController::BOOSTERS_SAVEDATA_CONTAINER_KEY, "1|2|1");
  play("PetsRacing");
  ASSERT_TRUE(runUntil([] { return game().gameStarted && player().IsAtTheEndOfPlatform(); }, 15));
  auto& boosters = *game().boosterController;

  boosters.UsePaddleBooster();
  // Read before the next frame, while the raft still has its old speed. The paddle speeds it up in
  // the frames that follow.
  const float before = player().currentPlatform->GetPlatformSpeed();
  run(1);
  EXPECT_GT(player().currentPlatform->GetPlatformSpeed(), before + 0.8f);
  ASSERT_TRUE(runUntil([&] { return !boosters.IsBoosterActive(Boosters::Paddle); }, 6));
  EXPECT_EQ(boosters.GetBoosterAmount(Boosters::Paddle), 0);

  const auto raft = player().currentPlatform;
  boosters.UseSpringBooster();
  boosters.UseSpringBooster();  // a second spring is not spent while the first one is active
  EXPECT_EQ(boosters.GetBoosterAmount(Boosters::Spring), 1);
  // The spring carries the creature to another raft of the same lane. The moment in which
  // currentPlatform changes is the take-off, so the flight is timed from there.
  ASSERT_TRUE(runUntil([&] { return player().currentPlatform != raft; }, 5));
  EXPECT_EQ(player().currentPlatform->GetLane(), raft->GetLane());
  const double takeOff = Time::game();
  // The way is measured at the take-off and lengthens the flight: 0.05 seconds for each unit on
  // top of the usual jump, so a way of 10 adds half a second.
  const float way = player().currentPlatform->GetWalkableCenter().x - player().transform->position().x;
  ASSERT_TRUE(runUntil([] { return !player().IsJumping(); }, 5));
  EXPECT_NEAR(Time::game() - takeOff, player().jumpLength + 0.05f * way, 0.05);

  boosters.UseCoinGeneratorBooster();
  // This booster ends after a number of hops, not after a time. A call of ExpireBooster counts as
  // one hop, so the booster must still be active before the last call and inactive after it.
  for (int hops = 0; hops < RacingCoinGeneratorBooster::BOOSTER_JUMP_LIMIT; ++hops) {
    EXPECT_TRUE(boosters.IsBoosterActive(Boosters::CoinGenerator));
    boosters.ExpireBooster(Boosters::CoinGenerator);
  }
  EXPECT_FALSE(boosters.IsBoosterActive(Boosters::CoinGenerator));
}

TEST_F(RacingTest, AFriendWhoWasLeftBehindIsBroughtBack) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->currentPlatform && !dog->IsJumping(); }, 15));
  // Moves the raft and lets the rider come along, by the way that the rider still has to x. A
  // rider at 12 on a raft at 10 is brought to 55 by a shift of 43, and the raft ends at 53.
  const auto forward = [](Nibbet& nibbet, float x) {
    auto& raft = *nibbet.currentPlatform->transform;
    raft.setPosition(raft.position() + glm::vec3(x - nibbet.transform->position().x, 0, 0));
  };
  forward(player(), 55);
  // Only the player was moved forward. The dog must be put ahead by the game to pass half of the
  // way in this time, and then it has to get onto a raft.
  ASSERT_TRUE(runUntil([&] { return dog->GetProgressionNormalized() > 0.5f; }, 20));
  EXPECT_TRUE(runUntil([&] { return dog->currentPlatform && dog->currentPlatform->IsNibbetOn(); }, 5));
}

TEST_F(RacingTest, AFriendHopsToAFasterRaftBesideIt) {
  prepare([] { Random::seed(3); });  // with this seed no other raft is in the way or better
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->IsAtTheEndOfPlatform(); }, 20));
  const auto slow = dog->currentPlatform, players = player().currentPlatform;
  // The two rafts with riders stay, and the empty ones go, so that the dog has no choice but the
  // raft that is spawned below.
  for (int lane = 0; lane < course().GetNumberOfLanes(); ++lane) course().RemovePlatformsInLane(lane);
  // The player's raft moves 3 units on, out of the way of the new raft.
  players->transform->setPosition(players->transform->position() + glm::vec3(3, 0, 0));
  slow->SetSpeed(1, false);
  dog->SetDecisionTime(2);
  dog->Pause(false);
  run(0.1);
  // Two units ahead of the dog in lane 1, and with 1.5 against 1 faster than the raft on which the
  // dog stands.
  const auto fast = course().SpawnPlatform(0, 1, 1.5f, dog->transform->position().x + 2, false);
  ASSERT_TRUE(fast);
  // Three seconds cover the decision time of 2 that was set above, with some room for the hop.
  ASSERT_TRUE(runUntil([&] { return dog->currentPlatform != slow; }, 3));
  EXPECT_EQ(dog->currentPlatform, fast);
}

// A creature that is too young stays at home. The first creature races in its place, and is not its own rival.
TEST_F(RacingTest, WhoeverIsTooYoungLetsTheFirstCreatureGo) {
  owns({"cat", "rabbit"});
  SavedData::SetInt("Unlocked_Animal_dog", AnimalManager::Kid);
  play("_StartScene");
  // The manager exists only in a running game, so the dog is chosen after play. The change of
  // scene then takes the choice along into the race.
  MinigameManager::Instance->AddTravellingNibbet("dog", true);
  changeTo("PetsRacing");
  ASSERT_TRUE(runUntil([] { return game().gameStarted; }, 10));
  EXPECT_EQ(player().animalKey, "cat");
  // The rabbit is the one rival left: the dog is too young, and the cat, though grown, already
  // races as the player.
  ASSERT_EQ(course().GetEnemies().size(), 1u);
  EXPECT_EQ(course().GetEnemies()[0]->animalKey, "rabbit");
}

TEST_F(RacingTest, TheWaterFillsTheWindowWhateverBecomesOfIt) {
  const auto expectFilled = [] {
    // Takes the outermost edges of the background pieces and compares them with the view of the
    // camera. The starting values lie the wrong way round, so a scene without pieces fails.
    const auto view = Camera::main()->view();
    float left = 1000, right = -1000;
    for (auto& piece : findAll<BackgroundGeneration>()) {
      const float x = piece->transform->position().x, half = piece->object->get<BoxCollider2D>()->size().x / 2;
      left = std::min(left, x - half);
      right = std::max(right, x + half);
    }
    EXPECT_LE(left, view.lower().x + 0.01f) << Screen::width();
    EXPECT_GE(right, view.upper().x - 0.01f) << Screen::width();
  };
  begin({"cat"});
  // One window four times as wide as high, then a square one. The water has to follow a change of
  // shape in either direction while the race runs.
  for (const glm::ivec2 shape : {glm::ivec2(2400, 600), glm::ivec2(800, 800)}) {
    Screen::setSize(shape.x, shape.y);
    run(1);
    expectFilled();
  }
  // The course was laid out in a narrow window, and the view of the finish is wider than that of the way there.
  changeTo("PetsRacing");
  ASSERT_TRUE(runUntil([] { return game().gameStarted; }, 10));
  player().FinishLevel();
  ASSERT_TRUE(runUntil([] { return game().winUI->isOpen(); }, 30));
  expectFilled();
}

// The hand reaches the end of its way and disappears, however long the frames are.
TEST_F(RacingTest, TheHandThatShowsHowToHopGoesAgain) {
  begin({"cat"});
  game().playerHasHopped = true;  // otherwise the hand would come again for the next raft
  frame();
  game().CallHint();
  ASSERT_TRUE(findObject("Hint hand"));
  // With frames of 0.3 seconds the hand makes large steps and may pass the end of its way without
  // touching it. It has to disappear all the same.
  run(5, 0.3);
  EXPECT_FALSE(findObject("Hint hand"));
}

// ---- Falling in

TEST_F(RacingTest, AfterEveryFallTheRaceGoesOn) {
  begin({"cat"});
  const float length = course().GetLevelLength();
  for (const float place : {0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f}) {
    const auto raft = player().currentPlatform;
    for (int lane = 0; lane < course().GetNumberOfLanes(); ++lane) course().RemovePlatformsInLane(lane);
    // The raft is moved by the way between the creature and the wanted place, so that the creature
    // itself ends there. With a length of 100, a place of 0.3 and the creature at 10, the raft
    // moves by 20.
    raft->transform->setPosition(raft->transform->position() + glm::vec3(place * length - player().transform->position().x, 0, 0));
    fallIn();
    EXPECT_FALSE(findObject("UpArrow"));
    retry();
    run(0.2);
    EXPECT_TRUE(player().currentPlatform && player().currentPlatform->IsNibbetOn()) << place;
    EXPECT_FALSE(player().IsInWater() || player().IsOut()) << place;
    EXPECT_TRUE(findObject("UpArrow")) << place;
  }
  auto& raft = *player().currentPlatform->transform;
  // Three units before the finish, so that the way on after the fall leads past the line.
  raft.setPosition({length - 3, raft.position().y, 0});
  fallIn();
  // retry() cannot be used here, as it waits until the race runs again. This time the next thing
  // to come is the window of the winner.
  hand.tap(*findObject("Retry"));  // the player is put back beyond the finish line
  EXPECT_TRUE(runUntil([] { return game().winUI->isOpen(); }, 60));
}

// A raft that the player's life vest has stopped stays under a friend, and the player gets another raft.
TEST_F(RacingTest, AFriendKeepsItsRaftWhenThePlayerIsPulledOut) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->currentPlatform && !dog->IsJumping(); }, 15));
  fallIn();
  const auto raft = dog->currentPlatform;
  // Builds the state that a life vest leaves behind: a raft that stands still in lane 1, at the
  // very place where the player comes out of the water. The height is that of the course plus one
  // distance between lanes.
  raft->isStatic = true;
  raft->SetSpeed(0, false);
  raft->SetLane(1);
  raft->transform->setPosition({player().GetProgression(), course().transform->position().y + course().GetDistanceBetweenLanes(), 0});
  run(0.1);
  retry();
  ASSERT_TRUE(raft && dog);
  // AttachedIndex gives the rider's place on the raft, and a negative number means that it is not
  // on it.
  EXPECT_GE(raft->AttachedIndex(*dog), 0);
  EXPECT_NE(player().currentPlatform, raft);
  const float before = player().GetProgression();
  // The player must also move on: if it had been put on a raft that stands still, its progress
  // would stay the same.
  run(3);
  EXPECT_GT(player().GetProgression(), before + 2);
}

TEST_F(RacingTest, AtTheFinishANewRaftLiesOnNobodysRaft) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->IsAtTheEndOfPlatform(); }, 20));
  // Both rafts are brought to the place where the new one will appear, so it has to choose a lane
  // that neither of them uses.
  for (const auto& raft : {player().currentPlatform, dog->currentPlatform})
    raft->transform->setPosition({course().GetLevelLength() - 3, raft->transform->position().y, 0});
  const auto raft = course().SpawnPlatformAtFinish(0);
  EXPECT_NE(raft->GetLane(), player().currentPlatform->GetLane());
  EXPECT_NE(raft->GetLane(), dog->currentPlatform->GetLane());
}

// A child who only watches reaches the finish, too.
TEST_F(RacingTest, AFriendInTheWaterComesOutWhenThePlayersRaftStandsStill) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->IsAtTheEndOfPlatform(); }, 20));
  for (int lane = 0; lane < course().GetNumberOfLanes(); ++lane) course().RemovePlatformsInLane(lane);
  // From lane 0 the way down leaves the course. From a higher lane the dog goes up, where the free
  // rafts have just been removed.
  dog->TryJump(dog->currentPlatform->GetLane() == 0 ? JumpDirection::DOWN : JumpDirection::UP);
  ASSERT_TRUE(runUntil([&] { return dog->IsInWater(); }, 3));
  // The dog now swims 8 units ahead of the player, in the way of its raft, which is expected to
  // stop.
  dog->transform->setPosition(player().transform->position() + glm::vec3(8, 0, 0));
  ASSERT_TRUE(runUntil([] { return player().currentPlatform->isStatic; }, 10));
  const float before = player().GetProgression();
  // Both have to be solved at once: the dog is out of the water, and the player has gone on by
  // more than 10 units without any input.
  EXPECT_TRUE(runUntil([&] { return !dog->IsInWater() && player().GetProgression() > before + 10; }, 40));
}

// Some creatures are twice as wide as others, and any of them may get onto a raft first.
TEST_F(RacingTest, AllWhoRideOneRaftHaveAPlaceOfTheirOwn) {
  owns({"cat", "dog", "rabbit", "owl", "mouse", "parrot", "hamster", "bear"});
  for (int race = 0; race < 4; ++race) {
    openRace();
    const auto raft = emptyRaftForThree();
    ASSERT_TRUE(raft);
    const auto friends = course().GetEnemies();
    std::vector<Nibbet*> riders{&player(), friends[0].get(), friends[1].get()};
    // next_permutation goes on from the present order and ends after the highest one. Only from
    // the sorted order does the loop see all six orders of three riders.
    std::sort(riders.begin(), riders.end());
    do {
      // All three get onto the raft at its middle, on the same spot, and have to find their places
      // by themselves.
      for (auto* rider : riders) rider->AttachToPlatform(raft, {0, raft->GetYOffset()}, true, JumpDirection::DOWN);
      ASSERT_TRUE(runUntil([&] { return std::all_of(riders.begin(), riders.end(), [](auto* rider) { return rider->IsAtTheEndOfPlatform(); }); }, 10));
      const auto place = [&](int rider) { return riders[static_cast<std::size_t>(rider)]->transform->localPosition().x; };
      const auto who = riders[0]->animalKey + ", " + riders[1]->animalKey + ", " + riders[2]->animalKey;
      // Whoever came first stands in front, the next ones behind it at a distance of at least
      // 0.79, and the last one not beyond the rear edge of the part that can be walked on.
      EXPECT_GE(place(0) - place(1), 0.79f) << who;
      EXPECT_GE(place(1) - place(2), 0.79f) << who;
      EXPECT_GE(place(2), -raft->GetWalkableExtents() - 0.01f) << who;
    } while (std::next_permutation(riders.begin(), riders.end()));
  }
}

// The player's creature stays where it is while it paddles, also on the way to its place or to a spring.
TEST_F(RacingTest, FriendsMakeWayForACreatureThatPaddles) {
  owns({"cat", "owl", "mouse"});
  SavedData::SetString(BoosterController::BOOSTERS_SAVEDATA_CONTAINER_KEY, "99");
  play("PetsRacing");
  const auto raft = emptyRaftForThree();
  ASSERT_TRUE(raft);
  const auto friends = course().GetEnemies();
  const auto board = [&](Nibbet& nibbet, float x) { nibbet.AttachToPlatform(raft, {x, raft->GetYOffset()}, true, JumpDirection::DOWN); };
  for (const bool hasSpring : {false, true}) {
    if (hasSpring) raft->PutSpring();
    // before is the number of friends who are on the raft already when the player lands. The
    // others follow onto the very spot where the player paddles.
    for (int before = 0; before <= 2; ++before)
      for (const float x : {-2.4f, -1.2f, 0.f, 1.2f, 2.4f}) {
        // Paddling has driven the raft on in the round before, so it is brought back to its
        // starting place.
        raft->transform->setPosition({50, raft->transform->position().y, 0});
        for (int i = 0; i < before; ++i) board(*friends[static_cast<std::size_t>(i)], 0);
        run(before ? 2 : 0.1);
        board(player(), x);
        game().boosterController->UsePaddleBooster();
        for (int i = before; i < 2; ++i) board(*friends[static_cast<std::size_t>(i)], x);
        run(3);
        std::vector<float> places{player().transform->localPosition().x};
        // The player stands first in the list only until it is sorted, so its place is checked
        // now. It has to be exactly where it landed, even if friends wanted that spot.
        EXPECT_FLOAT_EQ(places[0], x);
        for (auto& each : friends) places.push_back(each->transform->localPosition().x);
        std::sort(places.begin(), places.end());
        const auto what = std::to_string(before) + " before, at " + std::to_string(x) + (hasSpring ? " with a spring" : "");
        // After sorting, two differences are enough to show that no two of the three stand too
        // close, whoever they are.
        EXPECT_GE(std::min(places[1] - places[0], places[2] - places[1]), 0.78f) << what;
        EXPECT_LE(std::max(-places[0], places[2]), raft->GetWalkableExtents() + 0.02f) << what;
        // The next round needs a new paddle, so this one is ended. Two times three times five
        // rounds spend 30 of the 99.
        game().boosterController->DisableActiveBooster(Boosters::Paddle);
      }
  }
}

TEST_F(RacingTest, WhoeverLandsTooFarAheadRunsBack) {
  begin({"cat"});
  ASSERT_TRUE(runUntil([] { return player().IsAtTheEndOfPlatform(); }, 10));
  const auto raft = player().currentPlatform;
  const auto place = [] { return player().transform->localPosition().x; };
  const float usual = place();
  player().AttachToPlatform(raft, {raft->GetWalkableExtents(), raft->GetYOffset()}, true, JumpDirection::DOWN);
  // before holds the place of the last frame. A step of less than 0.15 in each frame shows that
  // the creature runs back instead of being put there at once.
  for (float before = place(); !player().IsAtTheEndOfPlatform(); before = place()) {
    frame();
    ASSERT_LT(std::abs(place() - before), 0.15f);
  }
  EXPECT_NEAR(place(), usual, 0.01f);
}

// The fourth token, which opens the prize wheel, may arrive when the creature is in the water already.
TEST_F(RacingTest, TheWheelAndTheWaterDoNotGetInEachOthersWay) {
  begin({"cat"});
  for (int i = 0; i < 3; ++i) game().boosterController->CollectBoosterToken();
  for (int lane = 0; lane < course().GetNumberOfLanes(); ++lane) course().RemovePlatformsInLane(lane);
  // There is no raft left above, so this hop ends in the water. The last token then arrives before
  // the window for the fallen creature has opened.
  player().TryJump(JumpDirection::UP);
  run(1);
  game().boosterController->CollectBoosterToken();
  ASSERT_TRUE(runUntil([] { return game().racingUI->boosterRewardUI->isOpen(); }, 3));
  // The window has to wait for as long as the wheel is in use, and must come by itself soon after.
  while (game().racingUI->IsWheelInUse()) {
    frame();
    ASSERT_FALSE(game().LosePanel->isOpen());
  }
  ASSERT_TRUE(runUntil([] { return game().LosePanel->isOpen(); }, 3));
  EXPECT_TRUE(game().gamePaused);
  retry();
}

// Tokens that fly to the bar while the wheel opens or turns belong to the next set, and may complete it.
TEST_F(RacingTest, NoTokenIsLostWhileTheWheelTurns) {
  begin({"cat"});
  auto& boosters = *game().boosterController;
  const auto prizes = [&] {
    int sum = 0;
    for (auto booster : {Boosters::Paddle, Boosters::Spring, Boosters::CoinGenerator}) sum += boosters.GetBoosterAmount(booster);
    return sum;
  };
  // Four tokens make a set. The fifth already belongs to the next one, and the four that follow
  // bring the count to 9.
  for (int i = 0; i < 5; ++i) boosters.CollectBoosterToken();
  run(1);
  for (int i = 0; i < 4; ++i) boosters.CollectBoosterToken();
  // The tokens of a set stay in the saved number until its prize is paid. That is why all nine are
  // still there.
  EXPECT_EQ(SavedData::GetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY), 9);
  for (int prize = 1; prize <= 2; ++prize) {
    ASSERT_TRUE(runUntil([&] { return prizes() == prize; }, 10)) << prize;
    // The window stays open between the two turns, since a second complete set is waiting.
    EXPECT_TRUE(game().racingUI->boosterRewardUI->object->isActiveInHierarchy()) << prize;
  }
  ASSERT_TRUE(runUntil([] { return isRacing(); }, 3));
  // Ten more seconds show that no third turn follows: two sets took 8 of the 9 tokens, and the one
  // that is left must not start the wheel.
  run(10);
  EXPECT_EQ(prizes(), 2);
  EXPECT_EQ(SavedData::GetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY), 1);
}

// When there is no advertisement, the retry button changes nothing. When the player leaves an advertisement early, the way leads
// home.
class RetryTest : public RacingTest, public testing::WithParamInterface<AdScript> {};

TEST_P(RetryTest, TheWindowInTheWaterAlwaysHasAWayOut) {
  IronSource::use<SimulatedIronSource>().script = GetParam();
  begin({"cat"});
  fallIn();
  hand.tap(*findObject("Retry"));
  const auto leaves = [] { return SceneTransitionManager::Instance->IsTransitionActive(); };
  // Each script has its own way out. After a completed advertisement the race goes on; one that is
  // closed early leads home; without one the window must still be open after ten seconds, and its
  // home button must work.
  if (GetParam() == AdScript::Completed) {
    EXPECT_TRUE(runUntil([] { return isRacing(); }, 60));
  } else if (GetParam() == AdScript::Asked) {
    ASSERT_TRUE(runUntil([] { return AdScreen::isUp(); }, 5));
    AdScreen::close(false);
    EXPECT_TRUE(runUntil(leaves, 10));
  } else {
    run(10);
    ASSERT_TRUE(game().LosePanel->isOpen());
    hand.tap(*findObject("Lose window/Home"));
    EXPECT_TRUE(runUntil(leaves, 1));
  }
}

INSTANTIATE_TEST_SUITE_P(Advertisement, RetryTest, testing::Values(AdScript::NoFill, AdScript::Completed, AdScript::Asked));

// ---- The podium

struct PlaceCase {
  int friendsBefore;
  int prize;
  bool opensNextCourse;
};

TEST_F(RacingTest, EachPlaceBringsItsPrizeAndOnlyTheFirstTheNextCourse) {
  // Friends who arrived before, the stars for that place, and whether the course counts as
  // completed. First place brings 3 stars, second 2 and third 1.
  for (const auto& [before, prize, opens] : {PlaceCase{0, 3, true}, PlaceCase{1, 2, false}, PlaceCase{2, 1, false}}) {
    owns({"cat", "dog", "rabbit"});
    // The rounds share the saved data, so the success of the first round would otherwise be found
    // in the next ones too.
    SavedData::DeleteKey(Game::completedLevelSaveData);
    openRace();
    ASSERT_TRUE(runUntil([] { return game().gameStarted && course().GetEnemies().size() == 2; }, 10));
    run(5);
    for (int i = 0; i < before; ++i) course().GetEnemies()[static_cast<std::size_t>(i)]->FinishLevel();
    const int had = stars();
    player().FinishLevel();
    // The stars are there as soon as the line is crossed, before the podium. The same check after
    // the window has opened shows that they are not paid again.
    EXPECT_EQ(stars() - had, prize) << before;
    // -1 is what GetInt returns when nothing has been saved, so a second or third place leaves no
    // entry at all.
    EXPECT_EQ(SavedData::GetInt(Game::completedLevelSaveData, -1), opens ? 0 : -1) << before;
    if (before == 2) destroy(course().GetEnemies()[0]->object);  // a missing friend does not stop the others
    ASSERT_TRUE(runUntil([] { return game().winUI->isOpen(); }, 30));
    EXPECT_EQ(stars() - had, prize) << before;
    run(1);
  }
  // A finger that has rested on the screen since before the window opened does nothing. A new tap beside the buttons leads home.
  Input::fingerDown(1, {20, 20});
  run(0.1);
  Input::fingerUp(1, {20, 20});
  ASSERT_TRUE(runUntil([] { return SceneTransitionManager::Instance->IsTransitionActive(); }, 1));
}

// On the landing stage each creature keeps its own height, so that none hides the winner.
TEST_F(RacingTest, WhoeverArrivesTogetherRunsBesideEachOther) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->IsAtTheEndOfPlatform(); }, 20));
  // The sign is kept, so changing places would be noticed as well. The line below makes sure that
  // the two start in different heights; otherwise the test would prove nothing.
  const float between = player().transform->position().y - dog->transform->position().y;
  ASSERT_GT(std::abs(between), 1);
  dog->FinishLevel();
  player().FinishLevel();
  const auto isOnStage = [](Nibbet& nibbet) {
    return nibbet.transform->position().x > course().GetLevelLength() + 5.5f && !nibbet.GetAnimationsController()->jumpingController->isJumping;
  };
  ASSERT_TRUE(runUntil([&] { return isOnStage(*dog) && isOnStage(player()); }, 30));
  // Compares the heights in every frame until one of the two has its podium, from where on they
  // may differ.
  for (; !dog->finishPodium && !player().finishPodium; frame())
    ASSERT_NEAR(player().transform->position().y - dog->transform->position().y, between, 0.1f);
}

// Two creatures of one raft land on the same spot of the landing stage.
TEST_F(RacingTest, WhoeverArrivesFromOneRaftRunsOneBehindTheOther) {
  begin({"cat", "dog"});
  const auto dog = course().GetEnemies().at(0);
  ASSERT_TRUE(runUntil([&] { return dog->IsAtTheEndOfPlatform(); }, 20));
  // Puts both on one spot, as if they had come on the same raft. The player finishes first, so it
  // is the one that has to be in front.
  dog->transform->setPosition(player().transform->position());
  player().FinishLevel();
  dog->FinishLevel();
  ASSERT_TRUE(runUntil([] { return static_cast<bool>(player().finishPodium); }, 30));
  EXPECT_FALSE(dog->finishPodium);
  // Only x and y count for the distance; a difference in depth would not keep one creature from
  // hiding the other.
  EXPECT_GT(glm::distance(glm::vec2(player().transform->position()), glm::vec2(dog->transform->position())), 0.7f);
}

// ---- What is saved

class DamagedRaceTest : public RacingTest, public testing::WithParamInterface<const char*> {};

TEST_P(DamagedRaceTest, NumbersCostOnlyThemselves) {
  SavedData::Init();
  for (auto* key : {Game::completedLevelSaveData, BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY, BoosterController::BOOSTERS_SAVEDATA_CONTAINER_KEY})
    SavedData::SetString(key, GetParam());
  // The two characters pick out "x", "1|x|-3|" and the number that is too large for an int, for
  // which an error is expected in the log. The largest int, 2147483647, contains no 9 and is read
  // without one.
  if (std::string(GetParam()).find_first_of("x9") != std::string::npos) expectError("Couldn't parse value from");
  begin({"cat"});
  EXPECT_GE(course().GetLevelLength(), 100);
  // One more on top of the largest int must not turn into a negative amount, and a damaged or
  // negative amount must not swallow the new booster.
  game().ChangeBoosterAmount(Boosters::Spring, 1);
  EXPECT_GE(game().boosterController->GetBoosterAmount(Boosters::Spring), 1);
  EXPECT_FALSE(game().boosterController->IsSetComplete());
}

INSTANTIATE_TEST_SUITE_P(Noise, DamagedRaceTest, testing::Values("", "x", "-5", "99999999999", "1|x|-3|", "2147483647|2147483647|2147483647"));

class RaceSittings : public Sittings {
 protected:
  static Game& race() { return *Game::Instance; }
  static int boosters() {
    int sum = 0;
    // The wheel may give any of the three kinds, so a prize is recognized by their sum.
    for (auto booster : {Boosters::Paddle, Boosters::Spring, Boosters::CoinGenerator}) sum += race().boosterController->GetBoosterAmount(booster);
    return sum;
  }
};

TEST_F(RaceSittings, WhatWasWonIsKeptAndNothingIsPaidTwice) {
  begin("PetsRacing", [] {
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY, 3);
  });
  // A star from the water has to be saved within the one frame that follows, because the game is
  // killed right after it.
  race().OnPickUpCoin();
  game().frame();
  kill();  // on the water

  begin("PetsRacing");
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), 1);
  EXPECT_EQ(SavedData::GetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY), 3);
  // Three saved tokens and two more make 5, which is one set and one token left over.
  for (int i = 0; i < 2; ++i) race().boosterController->CollectBoosterToken();
  game().frame();
  ASSERT_TRUE(race().gamePaused);
  kill();  // while the wheel turns, which comes again at the next start

  begin("PetsRacing");
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), 1);
  // The set was not yet paid when the game was killed, so the wheel turns at the start, and
  // exactly one prize comes before the race goes on.
  ASSERT_TRUE(game().runUntil([] { return boosters() == 1 && race().gameStarted && !race().gamePaused; }, 20));
  race().GetPlayerNibbet()->FinishLevel();
  game().frame();
  kill();  // on the way to the podium

  begin("PetsRacing");
  EXPECT_EQ(boosters(), 1);
  // One star from the water and three for the first place, which were saved before the podium was
  // reached.
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), 4);
  EXPECT_EQ(race().levelGenerator->currentLevel, 1);
  // The set has been taken from the 5 tokens once. The one left over has survived two more starts.
  EXPECT_EQ(SavedData::GetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY), 1);
}

// ---- Whole races

// The player hops without looking, or never. The two rafts of a collision hear of it in either order.
TEST_F(RacingTest, NobodyStandsOnNothingAndEveryRaceEnds) {
  // Two races share a seed, 0 and 1 the first, 2 and 3 the second, and differ in which raft hears
  // of a collision first.
  for (int race = 0; race < 2 * CarelessFingers::rounds(4); ++race) {
    const int seed = race / 2 + 1;
    SCOPED_TRACE("race " + std::to_string(race));
    PairNotices::tellSecondFirst(race % 2);
    owns({"cat", "dog", "rabbit", "owl"});
    openRace();
    Random::seed(static_cast<std::uint64_t>(seed));
    std::map<const Nibbet*, int> lost;  // frames in a row without a raft
    // At 60 frames a second a race has 240 seconds to reach the window of the winner.
    for (int i = 0; i < 60 * 240 && !game().winUI->isOpen(); ++i) {
      frame();
      // With every third seed the player never hops. Otherwise it does so in about one frame of a
      // hundred, up or down by chance.
      if (isRacing() && seed % 3 && Random::chance(0.01f)) player().OnPressButton(Random::chance(0.5f) ? JumpDirection::UP : JumpDirection::DOWN);
      if (game().LosePanel->isOpen()) game().RespawnPlayer();
      std::vector<const Nibbet*> all{&player()};
      for (auto& enemy : course().GetEnemies()) all.push_back(enemy.get());
      for (const auto* nibbet : all) {
        // Both sides have to agree: the creature names a raft, and that raft has the creature
        // among its riders.
        const bool stands = nibbet->currentPlatform && nibbet->currentPlatform->AttachedIndex(*nibbet) >= 0;
        const bool isInAir = nibbet->IsJumping() || nibbet->GetAnimationsController()->jumpingController->isJumping;
        const bool isBusy = isInAir || nibbet->startLine || nibbet->IsFinished() || nibbet->IsInWater();
        // The count starts again whenever the creature stands or has a reason to be without a
        // raft, so only an unbroken row of frames adds up to a failure.
        lost[nibbet] = stands || isBusy || !game().gameStarted ? 0 : lost[nibbet] + 1;
        ASSERT_LT(lost[nibbet], 70) << nibbet->animalKey;  // a creature may stand on the rock for a moment
      }
      ASSERT_LT(deepestOverlap(), 1.5f) << "after " << i / 60 << " s a raft drifts through another";
    }
    EXPECT_TRUE(game().winUI->isOpen());
    run(1);
  }
  PairNotices::tellSecondFirst(false);
}

// Careless fingers in several races, on the wheel, the podium and the windows, too.
TEST_F(RacingTest, CarelessFingersAlwaysFindAWay) {
  begin();
  CarelessFingers fingers(*this, 7);
  // The game is asked for its windows only while it exists, since the fingers may have gone home.
  // A window that moves, a change of scene or an advertisement would each make the next tap
  // unreliable.
  const auto settled = [] {
    const bool moves = Game::Instance && (game().LosePanel->isMoving() || game().winUI->isMoving());
    return !moves && !SceneTransitionManager::Instance->IsTransitionActive() && AdServices::state() != AdServices::STATE_SHOWING_AD;
  };
  for (int race = 0; race < CarelessFingers::rounds(4) && !HasFailure(); ++race) {
    SCOPED_TRACE(race);
    SavedData::SetInt(BoosterController::BOOSTER_TOKEN_SAVEDATA_KEY, race % 3 ? 0 : 4);  // every third race begins with the wheel
    changeTo("PetsRacing");
    fingers.storm(1200);
    ASSERT_TRUE(runUntil(settled, 90));
    if (!Game::Instance) continue;  // the fingers have found the way home
    ASSERT_TRUE(runUntil([] { return isRacing() || game().LosePanel->isOpen() || game().winUI->isOpen() || player().IsFinished(); }, 30));
    // Odd races that still run are brought to the finish by hand, so that the second storm also
    // meets the podium.
    if (isRacing() && race % 2) player().FinishLevel();
    fingers.storm(600);
    ASSERT_TRUE(runUntil(settled, 90));
    if (!Game::Instance) continue;
    ASSERT_TRUE(runUntil([&] { return settled() && (isRacing() || game().LosePanel->isOpen() || game().winUI->isOpen()); }, 40));
    // After the careless fingers each button still works.
    if (game().LosePanel->isOpen() && race % 4 < 2) {
      retry();
    } else {
      const char* button = "Home button";
      if (game().LosePanel->isOpen())
        button = "Lose window/Home";
      else if (game().winUI->isOpen())
        button = race % 4 < 2 ? "Win window/Next" : "Win window/Home";
      hand.tap(thing(button));
      EXPECT_TRUE(runUntil([] { return SceneTransitionManager::Instance->IsTransitionActive(); }, 2)) << button;
    }
    ASSERT_TRUE(runUntil(settled, 90));
  }
}
