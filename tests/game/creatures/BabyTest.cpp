/*
 * Follows babies through their round of milk and sleep until a tap turns them into kids, and
 * disturbs that round with stories, scene changes, scrolling and several fingers. The tests start
 * a step by calling the baby or by touching it, then let the game run until its state changes. A
 * round is counted in the saved data when the sleep ends, which is why many tests look at `cycles`
 * as well as at the baby.
 */
#include "engine/input/Input.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Baby.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/progression/TutorialManager.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using State = BabyAnimal::State;

class BabyTest : public CreatureHouse {
 protected:
  bool becomes(const Ref<Baby>& baby, State state, double limit = 30) {
    return runUntil([&] { return baby->state == state; }, limit);
  }
  // Skips the meal and sends the baby straight to sleep, which is enough only where a single round
  // makes it ready, as for the cat. A failed ASSERT leaves just this helper; the calling test goes
  // on.
  void makeReady(const Ref<Baby>& baby) {
    baby->StartSleeping();
    ASSERT_TRUE(runUntil([&] { return baby->readyToGrowUp(); }, 40));
  }
  // Counts every sound object in the scene, not only those of babies, so a test has to compare
  // with a count taken beforehand.
  static std::size_t crying() { return findAll<SoundObject>().size(); }
};

TEST_F(BabyTest, AsksForMilkEatsSleepsAndGrowsByATap) {
  const auto cat = baby("cat");
  run(4);
  EXPECT_EQ(cat->state, State::Idle);  // without a milk machine the baby does not ask
  EXPECT_EQ(cat->GetNeedValue(HUNGER), 0);
  putMilkMachine();
  ASSERT_TRUE(becomes(cat, State::AskingForFood));
  EXPECT_TRUE(cat->IsBubbleShowing());
  run(20);
  EXPECT_EQ(cat->state, State::AskingForFood);
  cat->StartEating({});
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::FeedFirstBaby);
  ASSERT_TRUE(becomes(cat, State::Idle));
  EXPECT_FALSE(cat->readyToGrowUp());
  ASSERT_TRUE(becomes(cat, State::Sleeping));
  // Neither the meal nor falling asleep counts yet. The round is complete when the baby wakes up.
  EXPECT_EQ(cycles("cat"), 0);
  ASSERT_TRUE(becomes(cat, State::Idle));
  EXPECT_EQ(cycles("cat"), 1);
  EXPECT_TRUE(cat->readyToGrowUp());
  run(25);  // a baby that is ready to grow goes on calling
  EXPECT_TRUE(cat->IsBubbleShowing());

  hand.tap(Hand::pointOf(*cat->object));
  // Growing replaces the baby's object with that of a kid, so the reference turns empty, and the
  // count of rounds starts again at 0 for the new stage.
  EXPECT_FALSE(cat);
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Kid);
  EXPECT_EQ(cycles("cat"), 0);
  EXPECT_EQ(house().GetAnimalObject("cat")->name, "cat_KID");
  EXPECT_EQ(findAll<CollectibleReward>().size(), 3u);
}

TEST_F(BabyTest, TwoFingersGrowItByOneStageOnly) {
  const auto cat = baby("cat");
  makeReady(cat);
  const auto place = Hand::pointOf(*cat->object);
  // Both fingers go down before a frame passes and are lifted together too, so the baby gets two
  // taps at once. The second must not carry it on to the stage after the kid.
  for (int finger : {1, 2}) Input::fingerDown(finger, place);
  frame();
  for (int finger : {1, 2}) Input::fingerUp(finger, place);
  frame();
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Kid);
}

// A meal still counts when the player leaves the house before the sleep after it. A nap goes on while the player is away, and
// counts if it is over when they come back.
TEST_F(BabyTest, ItsMealIsRememberedWhenThePlayerLeavesTheHouse) {
  creatures().FakeUnlockAnimal("dog", Stage::Baby);
  creatures().SetAnimalNumber("dog", 3);  // the third creature needs two rounds of milk and sleep
  house().nurseryBed->AddToSlotSpawnDebug("dog", false);
  // Looks the dog up anew at each use, because a change of scene destroys the old object and the
  // house spawns another.
  const auto dog = [] { return house().GetAnimalObject("dog")->get<Baby>(); };
  const auto leaveAndComeBack = [&] {
    changeTo("_StartScene");
    changeTo("House");
  };
  dog()->StartEating({});
  ASSERT_TRUE(becomes(dog(), State::Idle));
  leaveAndComeBack();
  putMilkMachine();
  // Hungry, tired and with milk at hand, the dog would ask for food if its meal had been
  // forgotten. That it falls asleep shows that the meal was saved.
  dog()->SetNeedValue(HUNGER, 0);
  dog()->SetNeedValue(ENERGY, 0);
  ASSERT_TRUE(becomes(dog(), State::Sleeping));
  run(3);
  leaveAndComeBack();
  EXPECT_EQ(cycles("dog"), 0);
  ASSERT_TRUE(becomes(dog(), State::Sleeping));
  run(3);
  // Moves the device's clock on by a minute while the game itself has run only 3 more seconds, so
  // the nap can only end by the time spent away.
  deviceMilliseconds += 60'000;
  leaveAndComeBack();
  EXPECT_EQ(cycles("dog"), 1);
  dog()->SetNeedValue(HUNGER, 0);
  putMilkMachine();
  EXPECT_TRUE(becomes(dog(), State::AskingForFood));
}

// The player may give a baby milk, or start a story, while the baby still comes out of its egg.
TEST_F(BabyTest, GoesOnLivingWhenItsFirstShowIsCutShort) {
  putMilkMachine();
  const auto cat = baby("cat");
  cat->GrowAnimation();
  run(0.2);
  // The story begins 0.2 seconds into the show and ends at once. The baby must still get to asking
  // for milk, although the show never reached its own end.
  cat->GetReadyForStoryTime({}, {});
  cat->EndStoryTime();
  EXPECT_TRUE(becomes(cat, State::AskingForFood));
  cat->GrowAnimation();
  run(0.2);
  cat->StartEating({});
  ASSERT_TRUE(becomes(cat, State::Idle));
  EXPECT_TRUE(becomes(cat, State::Sleeping));
}

TEST_F(BabyTest, AScrollDoesNotGrowItButTheBubbleStillDoes) {
  const auto cat = baby("cat");
  makeReady(cat);
  const auto place = Hand::pointOf(*cat->object);
  hand.drag(place, place + glm::vec2(200, 0));
  ASSERT_TRUE(cat);
  cat->dialogController->GetBubble()->dialogClick->onPressed({});
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Kid);
}

TEST_F(BabyTest, AStoryWakesItAndLosesNothing) {
  const auto dog = baby("dog");
  bool isReady = false;
  dog->StartSleeping();
  run(3);
  dog->GetReadyForStoryTime({}, [&] { isReady = true; });
  EXPECT_FALSE(isReady);  // the baby has to wake up first
  ASSERT_TRUE(runUntil([&] { return isReady; }, 10));
  run(20);
  EXPECT_EQ(dog->state, State::Idle);
  EXPECT_EQ(dog->GetNeedValue(HUNGER), 100);  // needs do not change during a story
  dog->AddOnStoryTimeEndCallback([&] { dog->StartSleeping(); });
  // The callback runs inside this call: the dog is asleep on the next line without a frame in
  // between.
  dog->EndStoryTime();
  EXPECT_EQ(dog->state, State::Sleeping);
  ASSERT_TRUE(becomes(dog, State::Idle));
  EXPECT_EQ(cycles("dog"), 1);
}

TEST_F(BabyTest, DoesNotFallAsleepInAStory) {
  const auto cat = baby("cat");
  cat->StartEating({});
  ASSERT_TRUE(becomes(cat, State::Idle));
  // After the meal the bubble appears and sleep would come next. The story starts at just this
  // moment and has to hold the sleep back.
  ASSERT_TRUE(runUntil([&] { return cat->IsBubbleShowing(); }, 5));
  cat->GetReadyForStoryTime({}, {});
  run(5);
  EXPECT_EQ(cat->state, State::Idle);
}

TEST_F(BabyTest, ThreeCryAtMostAndThoseThatLeaveMakeRoom) {
  std::vector<Ref<Baby>> babies;
  for (const char* key : {"cat", "dog", "owl", "bear"}) babies.push_back(baby(key));
  const auto before = crying();
  for (auto& one : babies) creatures().TryToPlayHungrySound(Ref<BabyAnimal>(one), one->hungry01);
  EXPECT_EQ(crying() - before, 3u);
  destroy(Ref<SceneObject>(babies.front()->object));  // while it is crying
  // Lets the destruction take effect. The cat's sound goes with it, which makes room for the bear,
  // so the count is back at 3.
  frame();
  creatures().TryToPlayHungrySound(Ref<BabyAnimal>(babies.back()), babies.back()->hungry01);
  EXPECT_EQ(crying() - before, 3u);
}
