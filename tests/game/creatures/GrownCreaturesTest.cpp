/*
 * Checks what brings a kid to the point of growing up, where it may walk, and what an adult does
 * when the player lets it go. The helpers of KidTest set a need, start a meal or a sleep and run
 * until its callback comes, so tests can string them together in the order that growing depends
 * on. AdultTest offers things with different scores and reads the choice from the bear's animalAI
 * straight after a drag.
 */
#include "engine/physics/Collider2D.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/Layers.h"
#include "game/furniture/Food.h"
#include "game/minigames/DoorLoadMinigame.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

class KidTest : public CreatureHouse {
 protected:
  // A failed ASSERT leaves only this helper, not the test that called it, so a meal that does not
  // end in time is followed by further failures there.
  void eat(const Ref<Kid>& kid) {
    int meals = 0;
    kid->EatFood("apple", [&] { ++meals; });
    ASSERT_TRUE(runUntil([&] { return meals == 1; }, 30));
  }
  void sleep(const Ref<Kid>& kid, int energy) {
    bool awake = false;
    // Set right before falling asleep, because the energy at that moment decides whether the sleep
    // counts.
    kid->SetNeedValue(ENERGY, energy);
    kid->Sleep(2, [&](bool, float) { awake = true; });
    ASSERT_TRUE(runUntil([&] { return awake; }, 30));
  }
};

TEST_F(KidTest, OnlyANeededSleepAfterAMealCounts) {
  // With a grown cat around, the dog is not the first creature, which would be ready after a
  // single meal.
  creatures().FakeUnlockAnimal("cat", Stage::Adult);
  const auto dog = kid("dog");
  sleep(dog, 10);
  EXPECT_EQ(cycles("dog"), 0);  // on an empty stomach
  eat(dog);
  EXPECT_EQ(dog->GetNeedValue(HUNGER), 100);
  // The limit is 30. A sleep begun at 31 does not count, but it does not use up the meal either,
  // so the next one at 30 does.
  sleep(dog, 31);
  EXPECT_EQ(cycles("dog"), 0);  // it was not tired
  sleep(dog, 30);
  EXPECT_EQ(cycles("dog"), 1);  // the meal still holds
  sleep(dog, 30);
  // The sleep that counted has used up the meal, and being tired alone adds nothing.
  EXPECT_EQ(cycles("dog"), 1);
  EXPECT_FALSE(dog->readyToGrowUp());
  eat(dog);
  // One full round and a fresh meal make the dog ready; it need not sleep again.
  EXPECT_TRUE(dog->readyToGrowUp());
}

TEST_F(KidTest, AnInterruptedMealIsReportedOnceAndFeedsNobody) {
  const auto cat = kid("cat");
  cat->SetNeedValue(HUNGER, 20);
  int meals = 0;
  bool interrupted = false;
  cat->EatFood("apple", [&] { ++meals; });
  run(2);
  cat->GetInterrupted(true, [&] { interrupted = true; });
  // Long enough for the broken-off meal to show up a second time if it were still going on.
  run(20);
  EXPECT_TRUE(interrupted);
  // The callback says that the meal is over, not that it was eaten: hunger stays at 20.
  EXPECT_EQ(meals, 1);
  EXPECT_EQ(cat->GetNeedValue(HUNGER), 20);
  EXPECT_FALSE(cat->readyToGrowUp());
}

TEST_F(KidTest, TouchingAReadyOneGrowsIt) {
  expectError("Attempted to spawn a null StickerBox");
  const auto cat = kid("cat");
  eat(cat);  // the first creature needs no more
  ASSERT_TRUE(cat->readyToGrowUp());
  const auto place = Hand::pointOf(*cat->object);
  // The finger goes down on the cat and moves on, yet the cat grows instead of being carried
  // along.
  hand.drag(place, place + glm::vec2(150, 0));
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Adult);
  // The same key now leads to the adult's object.
  EXPECT_EQ(house().GetAnimalObject("cat")->name, "cat_ADULT");
}

TEST_F(KidTest, StaysWhereItMayGoUnlessFoodIsThere) {
  const auto cat = kid("cat");
  int refused = 0;
  const auto outside = [&] { cat->WalkTo({500, 0, 0}, [&](bool success) { refused += !success; }, true, true, 0); };
  outside();
  // The refusal comes within the call, without a frame in between.
  EXPECT_EQ(refused, 1);
  EXPECT_EQ(logged(LogType::Warning, "cat_KID tried to access area unreachable by it"), 1);
  // A kid that is busy with food is not held back by its area, so the count of warnings stays at
  // one.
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
  // Long enough to show that the bubble does not come back by itself during the story.
  run(25);
  EXPECT_FALSE(cat->IsBubbleShowing());
  cat->EndStoryTime();
  // EndStoryTime brings the bubble back at once.
  EXPECT_TRUE(cat->IsBubbleShowing());
}

class AdultTest : public CreatureHouse {
 protected:
  AdultTest() : bear(adult("bear", {0, 0, 0})) {}
  Ref<ObjectOfInterest> use(const Ref<SceneObject>& thing, int score, OOI_TYPE type = OOI_TYPE::GENERIC) {
    const auto choice = thing->add<ObjectOfInterest>();
    choice->baseScore = score;
    choice->objectType = type;
    return choice;
  }
  // What it was given to do when the player let it go.
  Ref<AIAction> drop() {
    bear->OnDragStart({});
    bear->OnDragEnd({});
    // Read without letting time pass, so it is the action chosen by the drop itself.
    return bear->animalAI->lastAction;
  }
  Ref<Adult> bear;
};

TEST_F(AdultTest, ADropChoosesWhatItWantsMost) {
  const auto bed = SceneObject::create("bed");
  bed->add<BoxCollider2D>()->setSize({4, 4});
  const auto jump = use(bed, 20);
  use(bed, 20);  // no better than the first
  // The one with 90 would win, but it is switched off below and must be passed over.
  const auto sleep = use(bed, 50, OOI_TYPE::SLEEP), locked = use(bed, 90);
  locked->manualDisable = true;
  // At 91 the bear is not tired enough, so the jump with 20 beats the sleep with 50. At 90 the
  // sleep is allowed and wins.
  bear->SetNeedValue(ENERGY, 91);
  EXPECT_EQ(drop(), Ref<AIAction>(jump));
  bear->SetNeedValue(ENERGY, 90);
  EXPECT_EQ(drop(), Ref<AIAction>(sleep));
}

TEST_F(AdultTest, ADropThatComesTooLateSetsItFree) {
  bear->OnDragStart({});
  bear->ChangeBodyState(Body::Idle);  // somebody else took it over
  bear->OnDragEnd({});
  // The late end of the drag hands the bear back to AI but leaves the new body state alone.
  EXPECT_EQ(bear->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI);
  EXPECT_EQ(bear->bodyState(), Body::Idle);
}

TEST_F(AdultTest, OnlyAnOpenDoorTakesIt) {
  const auto door = SceneObject::create("door");
  door->layer = Layers::number("BackgroundRaycastable");
  door->transform->setPosition({0, 0, 5});
  door->add<BoxCollider3D>()->setSize({4, 8, 0.5f});
  const auto game = door->add<DoorLoadMinigame>();
  // The door is still locked, so the bear is put down on the floor as if there were none.
  drop();
  EXPECT_EQ(bear->bodyState(), Body::None);  // on the floor
  EXPECT_EQ(game->travellingAnimal, "");
  game->minigameUnlocked = true;
  drop();
  EXPECT_EQ(game->travellingAnimal, "bear");
  run(2);
  // Two units of time later the bear has shrunk to nothing on its way through the door.
  EXPECT_EQ(bear->transform->localScale().x, 0);
}
