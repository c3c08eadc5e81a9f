#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

class KidTest : public CreatureHouse {
 protected:
  void eat(const Ref<Kid>& kid) {
    int meals = 0;
    kid->EatFood("apple", [&] { ++meals; });
    ASSERT_TRUE(runUntil([&] { return meals == 1; }, 30));
  }
  void sleep(const Ref<Kid>& kid, int energy) {
    bool awake = false;
    kid->SetNeedValue(ENERGY, energy);
    kid->Sleep(2, [&](bool, float) { awake = true; });
    ASSERT_TRUE(runUntil([&] { return awake; }, 30));
  }
  Ref<Kid> readyKid() {
    const auto cat = kid("cat", {0, -2.2f, -6});
    eat(cat);
    EXPECT_TRUE(cat->readyToGrowUp());
    run(1);
    return cat;
  }
  void tapTwice(glm::vec3 place) {
    const glm::vec2 finger = Camera::main()->worldToScreen(place);
    hand.tap(finger);
    ASSERT_EQ(findAll<StickerBox>().size(), 1u);
    run(0.2);
    hand.tap(finger);
    run(1);
  }
};

TEST_F(KidTest, OnlyANeededSleepAfterAMealCounts) {
  creatures().FakeUnlockAnimal("cat", Stage::Adult);
  const auto dog = kid("dog");
  sleep(dog, 10);
  EXPECT_EQ(cycles("dog"), 0);  // a sleep without a meal does not count
  eat(dog);
  EXPECT_GT(dog->GetNeedValue(HUNGER), 80);
  sleep(dog, 31);
  EXPECT_EQ(cycles("dog"), 0);  // the kid was not tired
  sleep(dog, 30);
  EXPECT_EQ(cycles("dog"), 1);  // the meal still counts after a sleep that did not
  sleep(dog, 30);
  EXPECT_EQ(cycles("dog"), 1);
  EXPECT_FALSE(dog->readyToGrowUp());
  eat(dog);
  EXPECT_TRUE(dog->readyToGrowUp());
}

TEST_F(KidTest, ItsMealIsRememberedAndItsNapGoesOnWhileThePlayerIsAway) {
  creatures().FakeUnlockAnimal("cat", Stage::Adult);
  const auto dog = [] { return house().GetAnimalObject("dog")->get<Kid>(); };
  const auto leaveAndComeBack = [&] {
    changeTo("_StartScene");
    changeTo("House");
  };
  eat(kid("dog"));
  leaveAndComeBack();
  sleep(dog(), 10);
  EXPECT_EQ(cycles("dog"), 1);
  eat(dog());
  dog()->SetNeedValue(ENERGY, 10);
  dog()->Sleep(100, {});
  deviceMilliseconds += 60'000;
  leaveAndComeBack();
  EXPECT_EQ(cycles("dog"), 1);  // the player came back before the nap was over
  EXPECT_LE(dog()->GetNeedValue(ENERGY), 10);
  dog()->SetNeedValue(ENERGY, 10);
  dog()->Sleep(100, {});
  deviceMilliseconds += 100'000;
  leaveAndComeBack();
  EXPECT_EQ(cycles("dog"), 2);
  EXPECT_GT(dog()->GetNeedValue(ENERGY), 80);  // a rested kid does not go back to bed
}

// A kid that wakes up would get off its bed between the actors. An actor's own sleep ends in time, since the story waits for it.
TEST_F(KidTest, ABystanderSleepsUntilAStoryIsOver) {
  int bystander = 0, actor = 0;
  const auto dog = kid("dog"), cat = kid("cat");
  StoryTimeManager::Instance->isStoryTimePlaying = true;
  cat->GetReadyForStoryTime({}, {});
  dog->Sleep(2, [&](bool success, float) { bystander += success; });
  cat->Sleep(2, [&](bool success, float) { actor += success; });
  run(10);
  EXPECT_EQ(bystander, 0);
  EXPECT_EQ(actor, 1);
  StoryTimeManager::Instance->isStoryTimePlaying = false;
  EXPECT_TRUE(runUntil([&] { return bystander == 1; }, 5));
}

// A star is drawn in front of all creatures, even when it lies behind one.
TEST_F(KidTest, AStarBehindItCanBePickedUp) {
  const auto dog = kid("dog", {0, -1, -3});
  const auto place = dog->skeletonAnimation->bounds().center();
  const auto star =
      HouseCollectables::Instance->SpawnCollectableReward(place + glm::vec3(0, 0, 1), "star", 1, false, {0, 0, 0}, false, "", false, false);
  hand.tap(Camera::main()->worldToScreen(star->spriteRenderer->bounds().center()));
  EXPECT_FALSE(star);
}

TEST_F(KidTest, AnInterruptedMealIsReportedOnceAndFeedsNobody) {
  const auto cat = kid("cat");
  cat->SetNeedValue(HUNGER, 20);
  int meals = 0;
  bool interrupted = false;
  cat->EatFood("apple", [&] { ++meals; });
  run(2);
  cat->GetInterrupted(true, [&] { interrupted = true; });
  run(20);
  EXPECT_TRUE(interrupted);
  EXPECT_EQ(meals, 1);
  EXPECT_LE(cat->GetNeedValue(HUNGER), 20);
  EXPECT_FALSE(cat->readyToGrowUp());
}

TEST_F(KidTest, TouchingAReadyOneGrowsIt) {
  const auto cat = kid("cat");
  eat(cat);  // the first creature needs only one meal
  ASSERT_TRUE(cat->readyToGrowUp());
  const glm::vec2 place = Camera::main()->worldToScreen(cat->skeletonAnimation->bounds().center());
  hand.drag(place, place + glm::vec2(150, 0));
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Adult);
  EXPECT_EQ(house().GetAnimalObject("cat")->name, "cat_ADULT");
}

// Its stars and a box with a sticker drop to where it has stood. The second of two quick taps only picks up stars.
TEST_F(KidTest, TappingAReadyOneTwiceLeavesItsBoxClosed) {
  const auto cat = readyKid();
  tapTwice(cat->skeletonAnimation->bounds().center());
  EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
}

TEST_F(KidTest, TappingAReadyOnesBubbleTwiceLeavesItsBoxClosed) {
  const auto cat = readyKid();
  const auto bubble = cat->dialogController->GetBubble()->dialogClick->object->get<Collider>()->bounds();
  tapTwice(glm::mix(bubble.center(), bubble.lower, 0.55f));  // where the bubble has been in front of the box
  EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
}

// The kid grows up as a finger picks it up, and then the finger holds nothing.
TEST_F(KidTest, GrowsInTheHandThatPicksItUp) {
  const auto cat = kid("cat", {0, -1, -3});
  cat->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::None;
  glm::vec2 finger = Camera::main()->worldToScreen(cat->skeletonAnimation->bounds().center());
  Input::fingerDown(1, finger);
  frame();
  cat->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
  eat(cat);
  cat->IdleInPlace(false, 5, {}, false);
  for (int i = 0; i < 20; ++i) {
    Input::fingerMove(1, finger += glm::vec2(2, 3));
    frame();
  }
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Adult);
  EXPECT_FALSE(TouchControls::Instance->IsDragging());
  Input::fingerUp(1, finger);
  frame();
}

TEST_F(KidTest, StaysWhereItMayGoUnlessFoodIsThere) {
  const auto cat = kid("cat");
  int refused = 0;
  const auto outside = [&] {
    cat->WalkTo(
        {500, 0, 0}, [&](bool success) { refused += !success; }, true, true, 0);
  };
  outside();
  EXPECT_EQ(refused, 1);
  EXPECT_EQ(logged(LogType::Warning, "cat_KID tried to access area unreachable by it"), 1);
  cat->interactingItem = SceneObject::create("apple")->add<Food>();
  outside();
  EXPECT_EQ(logged(LogType::Warning, "cat_KID tried to access area unreachable by it"), 1);
}

TEST_F(KidTest, AReadyOneWaitsForTheEndOfAStory) {
  const auto cat = kid("cat");
  eat(cat);
  run(1);
  ASSERT_TRUE(cat->IsBubbleShowing());
  cat->GetReadyForStoryTime({}, {});
  run(25);
  EXPECT_FALSE(cat->IsBubbleShowing());
  cat->EndStoryTime();
  EXPECT_TRUE(cat->IsBubbleShowing());
}
