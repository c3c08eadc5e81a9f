/*
 * Plays through the life of a machine in which a grown animal runs in a wheel to make milk bottles
 * for hungry kids. A timer of 13 seconds leads to each bottle, whose making takes 2 more, and a
 * shelf of three ends the run. Who runs is kept twice: in the machine's slot and in the record of
 * `QPMManager`, which outlives a short absence. The tests send animals to the machine, wait with
 * `runUntil`, and compare bottles, slot, record and wheel. Others leave the house, move the clock
 * or pull bottles with fingers.
 */
#include "game/backbone/TimerManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCollectables.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/eggs/Egg.h"
#include "tests/game/furniture/MilkHouse.h"

using namespace nibbets;

class BabyFoodMachineTest : public MilkHouse {
 protected:
  // At the earlier stage set by the last test, the machine fills itself without a runner, which
  // would upset the counts of the other tests.
  BabyFoodMachineTest() { TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::PlayFirstMinigame); }

  // The adult is only sent on its way here. It is not in the wheel yet when this returns, so
  // callers wait with `runs` or for the slot.
  Ref<Adult> runner(const std::string& key = "bear") {
    const auto made = adult(key, machine().transform->position() + glm::vec3(0, HouseFloor::GetFloorYFromZStatic(-2), -2));
    made->animalAI->SelectAction(machine().object->get<ObjectOfInterest>());
    return made;
  }
  bool runs(const Ref<Adult>& animal, double limit = 15) {
    // Slot, record and wheel have to agree, because they can differ: during a story the slot is
    // empty while the record remains.
    return runUntil([&] { return machine().QPMSlot.activeAnimal == Ref<GrownAnimal>(animal) && isRecorded(animal) && wheelTurns(); }, limit);
  }
  static bool isRecorded(const Ref<Adult>& animal) { return QPMManager::Instance->recordedInteractions.contains(animal->animalKey); }
  bool wheelTurns() const {
    const auto wheel = machine().skeletonAnimation->state()->current(5);
    return wheel && wheel->animation->name == "track 5 machine active";
  }
  std::string shown(const std::string& place) const {
    const auto& skeleton = *machine().skeletonAnimation->skeleton();
    // An empty attachment name means that no bottle stands in this place.
    return skeleton.slots.at(static_cast<std::size_t>(skeleton.data->slot("bottle " + place + " target"))).attachmentName;
  }
  std::string seen() const {
    std::string places;
    // Each place gives its first letter or a dash, so bottles in the middle and on the right read
    // "-mr".
    for (const char* place : {"left", "middle", "right"}) places += shown(place).empty() ? '-' : *place;
    return places;
  }
  static std::int64_t secondsLeft() {
    const auto timer = TimerManager::Instance->GetTimer(BabyFoodMachine::_TIMER_KEY);
    // -1 stands for no timer, which differs from a timer that has run down to 0.
    return timer ? timer->GetTimeLeft() : -1;
  }
};

TEST_F(BabyFoodMachineTest, AnAdultRunsUntilThreeBottlesStandThere) {
  EXPECT_EQ(seen(), "---");
  const auto bear = runner();
  ASSERT_TRUE(runs(bear));
  EXPECT_FALSE(machine().CheckAvailability(adult("dog"), "ActivateQPM", false));
  EXPECT_EQ(secondsLeft(), 13);
  // The shelf fills from right to left. The limit of 17 seconds leaves 2 to spare over the 15 that
  // a bottle takes.
  for (const char* places : {"--r", "-mr", "lmr"}) {
    const int before = bottles();
    ASSERT_TRUE(runUntil([&] { return bottles() > before; }, 17));
    EXPECT_EQ(seen(), places);
    EXPECT_EQ(savedBottles(), bottles());
  }
  ASSERT_TRUE(runUntil([&] { return !bear->interactingItem; }, 5));
  EXPECT_FALSE(isRecorded(bear));
  EXPECT_EQ(secondsLeft(), -1);
  // A full shelf turns away even the animal that has just filled it.
  EXPECT_FALSE(machine().CheckAvailability(bear, "ActivateQPM", false));
  EXPECT_NEAR(bear->transform->position().y, HouseFloor::GetFloorYFromZStatic(bear->transform->position().z), 0.01f);
  run(1);
  EXPECT_FALSE(wheelTurns());

  // The bottle that was made last is taken first.
  pull({0, 1, 0});
  EXPECT_EQ(seen(), "-mr");
  letGo();
}

// A runner that is taken out of the wheel leaves a bottle half made. The machine finishes that bottle and makes no other one.
TEST_F(BabyFoodMachineTest, ARunnerMayBeTakenOutAtAnyMoment) {
  // The moments lie shortly after the entry, in the middle of the wait, and at 13.5 within the
  // making of a bottle.
  for (const double moment : {0.0, 0.3, 0.8, 5.0, 13.5}) {
    SCOPED_TRACE(moment);
    const auto bear = runner();
    ASSERT_TRUE(runUntil([&] { return static_cast<bool>(machine().QPMSlot.activeAnimal); }, 15));
    run(moment);
    // A finished movement may still be on track 1, so its completion has to be checked as well.
    const bool isMaking = machine().skeletonAnimation->state()->current(1) && !machine().skeletonAnimation->state()->current(1)->isComplete();
    const int before = bottles();
    bool isOut = false;
    bear->GetInterrupted(true, [&] { isOut = true; });
    ASSERT_TRUE(runUntil([&] { return isOut; }, 5));
    EXPECT_FALSE(machine().QPMSlot.activeAnimal);
    EXPECT_FALSE(isRecorded(bear));
    destroy(Ref<SceneObject>(bear->object));
    // This is longer than the 15 seconds of a bottle, so a machine that went on without its runner
    // would be found out by the next line, where `isMaking` counts as 0 or 1.
    run(20);
    EXPECT_EQ(bottles(), before + isMaking);
    EXPECT_FALSE(wheelTurns());
  }
}

// The kid asks for milk until it is fed, and can be given a bottle at nearly every moment.
TEST_F(BabyFoodMachineTest, AHungryKidAsksOnUntilItGetsMilk) {
  const auto dog = kid("dog", {2, 0, -2});
  dog->SetNeedValue(HUNGER, 0);
  ASSERT_TRUE(runUntil([&] { return dog->IsBubbleShowing(); }, 15));
  int calls = 0, takesMilk = 0;
  constexpr int kMoments = 240;
  // The 240 samples cover two minutes. The bubble must show in more than 120 of them, and the kid
  // must be idle or moving in more than 180.
  for (int i = 0; i < kMoments; ++i) {
    run(0.5);
    calls += dog->IsBubbleShowing();
    takesMilk += dog->bodyState() == Body::Idle || dog->bodyState() == Body::Moving;
  }
  EXPECT_GT(calls, kMoments / 2);
  EXPECT_GT(takesMilk, kMoments * 3 / 4);
  // Raising the need stands in for the drink.
  dog->SetNeedValue(HUNGER, 100);
  EXPECT_TRUE(runUntil([&] { return !dog->IsBubbleShowing() && dog->interactingItem != Ref<ItemBase>(&machine()); }, 20));
}

// A kid that asks for milk must not stand in front of an egg, which could not be opened until the kid has drunk.
TEST_F(BabyFoodMachineTest, WhoAsksHidesNoEgg) {
  const auto rabbit = kid("rabbit", {2, 0, -2});
  // Every other kind gets an egg in the nursery bed, so that the places of the eggs are filled as
  // far as possible. The rabbit is left out because it is the kid that asks.
  for (auto& row : creatures().data->animalDict) {
    if (row.Key == "rabbit") continue;
    creatures().FakeUnlockAnimal(row.Key, Stage::Egg);
    house().nurseryBed->AddToSlotSpawnDebug(row.Key, false);
  }
  // Only width and height are compared; depth plays no part.
  const auto hides = [](const Bounds& what, glm::vec3 place) {
    return what.lower.x < place.x && place.x < what.upper.x && what.lower.y < place.y && place.y < what.upper.y;
  };
  rabbit->SetNeedValue(HUNGER, 0);
  for (int i = 0; i < 15; ++i) {
    ASSERT_TRUE(runUntil([&] { return rabbit->interactingItem == Ref<ItemBase>(&machine()) && rabbit->bodyState() == Body::Idle; }, 40));
    for (auto& egg : findAll<Egg>()) {
      const auto middle = egg->skeletonAnimation->bounds().center();
      EXPECT_FALSE(hides(rabbit->skeletonAnimation->bounds(), middle)) << egg->object->name;
      EXPECT_FALSE(hides(thing("rabbit_KID/Bubble/Background").get<SpriteRenderer>()->bounds(), middle)) << egg->object->name;
    }
    // Waiting until the kid stops standing idle makes the next round check a new stand instead of
    // the same one.
    ASSERT_TRUE(runUntil([&] { return rabbit->bodyState() != Body::Idle; }, 20));
  }
}

TEST_F(BabyFoodMachineTest, WhatWasMadeWhileNobodyLooked) {
  const auto bear = adult("bear");
  bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::None;  // keeps the bear from running by its own choice
  struct Case {
    int late;  // seconds since the bottle was due
    int made;
  };
  // The bottles made are the seconds late divided by 15, rounded up and at most 3: 15 gives 1, 16
  // gives 2 and 31 gives 3. A bottle that is not yet due gives none.
  for (auto& [late, made] : {Case{-5, 0}, Case{2, 1}, Case{15, 1}, Case{16, 2}, Case{30, 2}, Case{31, 3}, Case{9999, 3}}) {
    SCOPED_TRACE(late);
    // The expected numbers count from an empty shelf, so the bottles of the previous case are
    // taken away first.
    while (bottles() > 0) {
      pull({4, 2, 0});
      letGo();
    }
    QPMManager::Instance->RecordEntry(&machine(), bear);
    bool wasCompleted;
    const auto timer = TimerManager::Instance->AddTimer(machine().TimerKey(), std::chrono::seconds(13), TimerAddRule::OverrideTime, wasCompleted);
    timer->StartTimer();
    // Replaces the 13 seconds by a moment in the past, or 5 seconds ahead for -5. Record and timer
    // must both be in place before the spawn callback, which works out the missed bottles.
    timer->SetTargetTime(Time::unixSeconds() - late);
    QPMManager::Instance->OnSpawnAnimalCallback("bear", Stage::Adult);
    EXPECT_EQ(bottles(), made);
    // With three bottles there is nothing left to make, so the bear is neither put into the wheel
    // nor kept in the record.
    EXPECT_EQ(static_cast<bool>(machine().QPMSlot.activeAnimal), made < 3);
    EXPECT_EQ(isRecorded(bear), made < 3);
    bear->GetInterrupted(true, {});
    frame();
  }
}

TEST_F(BabyFoodMachineTest, WhoRanInItRunsAgainWhenThePlayerComesBack) {
  ASSERT_TRUE(runs(runner()));
  leave();
  comeBack();
  const auto bear = house().GetAnimalObject("bear")->get<Adult>();
  EXPECT_TRUE(runs(bear));
}

// Making a bottle takes two seconds of every fifteen. The game is closed within these, for a moment and for longer.
TEST_F(BabyFoodMachineTest, NoEndOfTheGameStopsItsProduction) {
  const auto isMaking = [&] {
    return machine().skeletonAnimation->state()->current(1) && !machine().skeletonAnimation->state()->current(1)->isComplete();
  };
  ASSERT_TRUE(runs(runner()));
  for (const int secondsAway : {1, 20}) {
    SCOPED_TRACE(secondsAway);
    ASSERT_TRUE(runUntil(isMaking, 17));
    run(0.3);
    const int before = bottles();
    leave();
    destroyNow(Ref<SceneObject>(TimerManager::Instance->object));  // leaves only what was saved, as a restart does
    SceneObject::create("TimerManager")->add<TimerManager>();
    deviceMilliseconds += secondsAway * 1000;
    comeBack();
    // The bottle begun before leaving is always counted. An absence of 20 seconds also passes the
    // next wait of 13, so the shelf goes from 0 to 1 in the first round and from 1 to 3 in the
    // second.
    EXPECT_EQ(bottles(), before + 1 + (secondsAway > 13));
    if (bottles() < 3) {
      EXPECT_TRUE(runs(house().GetAnimalObject("bear")->get<Adult>()));
    }
  }
}

TEST_F(BabyFoodMachineTest, ATapMakesItGiggleAndAScrollLeavesItAlone) {
  fill(1);
  const auto giggles = [&] {
    const auto movement = machine().skeletonAnimation->state()->current(7);
    return movement && movement->animation->name == "track 7 player tap";
  };
  const auto wheel = onScreen(machine().transform->position() + glm::vec3(-1.2f, 1.5f, 0));
  hand.drag(wheel, wheel + glm::vec2(-80, 0));
  // A drag that starts on the machine must not count as a tap.
  EXPECT_FALSE(giggles());
  hand.tap(shelf());  // a tap on the bottle counts as a tap on the machine
  EXPECT_TRUE(giggles());
  EXPECT_EQ(bottles(), 1);
  EXPECT_TRUE(HouseCollectables::Instance->foodItems.empty());
}

// Touches are switched off while a finger rests on a bottle.
TEST_F(BabyFoodMachineTest, AFingerThatGoesAwayPullsNothing) {
  fill(2);
  Input::fingerDown(3, shelf());
  frame();
  TouchControls::Instance->EnableTouches(false);
  frame();
  EXPECT_EQ(bottles(), 2);
  EXPECT_TRUE(HouseCollectables::Instance->foodItems.empty());
}

TEST_F(BabyFoodMachineTest, TwoFingersPullTwoBottles) {
  fill(3);
  const auto shelfBefore = shelf();
  for (int finger : {1, 2}) Input::fingerDown(finger, shelfBefore + glm::vec2(20 * finger, 0));
  frame();
  for (int step = 1; step < 20; ++step) {
    // Both fingers move left, but the second rises twice as fast. At the last step they are 228
    // and 456 above the start, so each has to carry a bottle of its own.
    for (int finger : {1, 2}) Input::fingerMove(finger, shelfBefore + glm::vec2(20 * finger - 20 * step, 12 * step * finger));
    frame();
  }
  EXPECT_EQ(bottles(), 1);
  ASSERT_EQ(HouseCollectables::Instance->foodItems.size(), 2u);
  for (int finger : {1, 2}) Input::fingerUp(finger, {300, 300});
  run(2);
  for (auto& food : HouseCollectables::Instance->foodItems) EXPECT_NEAR(heightAboveFloor(food), 0, 0.01f);
}

TEST_F(BabyFoodMachineTest, AHungryKidAsksForABottle) {
  const auto dog = kid("dog", {0, HouseFloor::GetFloorYFromZStatic(-3), -3});
  dog->SetNeedValue(HUNGER, 0);
  ASSERT_TRUE(runUntil([&] { return dog->interactingItem == Ref<ItemBase>(&machine()); }, 20));
  ASSERT_TRUE(runUntil([&] { return dog->IsBubbleShowing() && dog->bodyState() == Body::Idle; }, 30));
  EXPECT_LT(std::abs(dog->transform->position().x - machine().transform->position().x), 12);
  ASSERT_TRUE(runUntil([&] { return !dog->interactingItem; }, 10));
  // The kid has given up and left without a drink, so its need is still low.
  EXPECT_LT(dog->GetNeedValue(HUNGER), 10);
}

TEST_F(BabyFoodMachineTest, AStoryBorrowsTheRunnerAndBringsItBack) {
  const auto bear = runner();
  ASSERT_TRUE(runs(bear));
  bool isReady = false;
  bear->GetReadyForStoryTime({}, [&] { isReady = true; });
  ASSERT_TRUE(runUntil([&] { return isReady; }, 5));
  EXPECT_FALSE(machine().QPMSlot.activeAnimal);
  EXPECT_TRUE(isRecorded(bear));
  // The record keeps the place for the bear while it is away, and others are refused.
  EXPECT_FALSE(machine().CheckAvailability(adult("dog"), "ActivateQPM", false));
  run(3);
  bear->EndStoryTime();
  StoryTimeManager::OnStoryTimeFinished("");
  // Nobody sends the bear back here; the end of the story has to do it.
  EXPECT_TRUE(runs(bear));
}

TEST_F(BabyFoodMachineTest, InAStoryItMakesTwoBottlesQuickly) {
  const auto bear = adult("bear");
  bear->GetReadyForStoryTime({}, {});
  int told = 0;
  machine().StorytimeActivateQPM(bear, [&](Ref<GrownAnimal>, bool success) { told += success; });
  // Two bottles within 12 seconds is faster than the usual 15 for a single one.
  ASSERT_TRUE(runUntil([&] { return told > 0; }, 12));
  EXPECT_EQ(bottles(), 2);
  EXPECT_FALSE(isRecorded(bear));
  // Long enough for another bottle, which shows that the run ended after two and reported its
  // success only once.
  run(20);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(bottles(), 2);
}

TEST_F(BabyFoodMachineTest, BeginnersNeverRunOutOfMilk) {
  TutorialManager::Instance->tutorialStage = TutorialManager::HatchFirstItem;
  run(9);
  EXPECT_EQ(bottles(), 0);
  // The three bottles come together between 9 and 11 seconds, with no animal in the wheel.
  run(2);
  EXPECT_EQ(bottles(), 3);
  EXPECT_EQ(seen(), "lmr");
}
