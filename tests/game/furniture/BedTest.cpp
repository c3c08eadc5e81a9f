/*
 * Plays one bed through the stays that creatures can have in it, as sleepers or as bouncers, in
 * simulated time. A test sets a creature down with before(), starts the stay through use(), a need
 * or a drop from the player's hand, and then steps the house with run() or runUntil(). The slots
 * of the bed show who occupies or has reserved a place, and reports counts for each creature how
 * its stays ended. Several tests go on running after the end, since a second report or a slot that
 * is freed too late would show only then.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "tests/game/furniture/SlotHouse.h"

using namespace nibbets;

class BedTest : public SlotHouse {};

TEST_F(BedTest, ASleeperJumpsInWakesUpAndJumpsBack) {
  const auto cat = kid("cat", before(*bed, -1));
  // The starting place is noted before the stay begins, because the cat must land within 0.01 of
  // it at the end, not just anywhere on the floor.
  const auto home = cat->transform->position();
  use(bed, &Bed::ActivateSleep, cat);
  ASSERT_TRUE(runUntil([&] { return cat->bodyState() == Body::Sleeping; }));
  EXPECT_EQ(bed->sleepSlots[0].activeAnimal, cat);
  EXPECT_GT(heightAboveFloor(cat), 0.8f);
  // The body state and the animation of the bed need not change in the same frame, so the track is
  // read a second later. The same holds after the cat has left.
  run(1);
  EXPECT_EQ(bed->skeletonAnimation->state()->current(0)->animation->name, "asleep 0");
  ASSERT_TRUE(awaitReport(cat));
  EXPECT_EQ(reports[cat].good, 1);
  EXPECT_FALSE(bed->sleepSlots[0].activeAnimal);
  EXPECT_LT(glm::distance(cat->transform->position(), home), 0.01f);
  run(1);
  EXPECT_NE(bed->skeletonAnimation->state()->current(0)->animation->name, "asleep 0");
}

TEST_F(BedTest, TheNearestSpotThatNobodyUsesIsTaken) {
  const auto middle = kid("cat", before(*bed)), right = kid("dog", before(*bed, 1)), late = kid("mouse", before(*bed));
  use(bed, &Bed::ActivateSleep, middle);  // the first two places are equally near
  EXPECT_EQ(bed->sleepSlots[0].activeAnimal, middle);
  use(bed, &Bed::ActivateSleep, right);
  EXPECT_EQ(bed->sleepSlots[1].activeAnimal, right);
  // Both sleeping places are taken now. The request must end without a trace: no good or bad
  // report, no item and no action that would keep the mouse from doing something else.
  use(bed, &Bed::ActivateSleep, late);
  EXPECT_EQ(reports[late].all(), 0);
  EXPECT_FALSE(late->interactingItem);
  EXPECT_FALSE(late->animalAI->currentAction());
}

TEST_F(BedTest, ASpotIsForOneWhateverIsDoneThere) {
  const auto bear = adult("bear", before(*bed)), dog = adult("dog", before(*bed));
  const auto cat = kid("cat", before(*bed));
  EXPECT_FALSE(bed->CheckAvailability(cat, "ActivateJump", false));  // a kid is too small for this
  // The bear is let in for ActivateJump on the next line, so here it is the activity that is
  // refused and not the creature.
  EXPECT_FALSE(bed->CheckAvailability(bear, "ActivateSwing", false));
  use(bed, &Bed::ActivateJump, bear);
  EXPECT_EQ(bed->jumpSlots[0].activeAnimal, bear);
  // Nobody lies in sleepSlots[0], yet the dog is given sleepSlots[1]: the bear that bounces in
  // jumpSlots[0] blocks the sleeping place with the same index.
  bed->DeclareIntent(dog, "ActivateSleep");
  EXPECT_EQ(bed->sleepSlots[1].intendedAnimal, dog);
  // With true as the last argument, reservations count. The dog passes because the reservation is
  // its own, and the owl does not. With false the owl is accepted in spite of it.
  EXPECT_TRUE(bed->CheckAvailability(dog, "ActivateSleep", true));
  EXPECT_FALSE(bed->CheckAvailability(adult("owl"), "ActivateSleep", true));
  EXPECT_TRUE(bed->CheckAvailability(adult("owl"), "ActivateSleep", false));
  bed->RemoveIntent(dog);
  EXPECT_FALSE(bed->sleepSlots[1].intendedAnimal);
}

TEST_F(BedTest, AnAdultBouncesAFewTimesAndJumpsBack) {
  const auto bear = adult("bear", before(*bed));
  use(bed, &Bed::ActivateJump, bear);
  constexpr int kTrack = 2;  // the first two tracks belong to the two sleepers
  int bounces = 0;
  std::string shown;
  // The condition also does the counting. It looks at the track again and again and counts only a
  // change to "bounce 0", so one bounce that is seen in twenty frames in a row counts once. An
  // empty track counts as an empty name.
  ASSERT_TRUE(runUntil([&] {
    const auto movement = bed->skeletonAnimation->state()->current(kTrack);
    const auto name = movement ? movement->animation->name : "";
    if (name != shown && name == "bounce 0") ++bounces;
    shown = name;
    return reports[bear].all() > 0;
  }));
  EXPECT_EQ(reports[bear].good, 1);
  EXPECT_GE(bounces, 3);
  EXPECT_LE(bounces, 6);
  EXPECT_LT(heightAboveFloor(bear), 0.01f);
}

// A creature that the player picks up stays in the hand; one that is asked to leave jumps out of the bed first.
TEST_F(BedTest, InterruptionsEndAStayOnceAtAnyMoment) {
  // These are 2 activities, 2 kinds of interruption and 5 moments, so 20 stays follow each other
  // in the same bed. A slot that one round leaves occupied would spoil the next.
  for (const auto activate : {&Bed::ActivateSleep, &Bed::ActivateJump})
    for (const bool isInstant : {true, false})
      for (const double moment : {0.1, 0.7, 1.2, 2.0, 3.1}) {
        SCOPED_TRACE(testing::Message() << (activate == &Bed::ActivateJump ? "bouncing" : "sleeping") << (isInstant ? " at once" : "") << " after "
                                        << moment);
        const auto bear = adult("bear", before(*bed));
        use(bed, activate, bear);
        run(moment);
        int told = 0;
        bear->GetInterrupted(isInstant, [&] { ++told; });
        ASSERT_TRUE(runUntil([&] { return told > 0; }));
        EXPECT_EQ(reports[bear].all(), 1);
        // Only an interruption at once has a fixed result, which is one bad report. Otherwise the
        // stay may count as good or bad, and the line above asks just for one report in all.
        EXPECT_EQ(reports[bear].bad, isInstant ? 1 : reports[bear].bad);
        EXPECT_TRUE(isInstant || heightAboveFloor(bear) < 0.01f);
        // Two more seconds give a late callback or a second report the time to appear before the
        // counts are checked again.
        run(2);
        EXPECT_EQ(told, 1);
        EXPECT_EQ(reports[bear].all(), 1);
        EXPECT_FALSE(bed->sleepSlots[0].activeAnimal || bed->jumpSlots[0].activeAnimal);
      }
}

TEST_F(BedTest, AStoryThatLocksAUseEndsOnlyThat) {
  const auto bear = adult("bear", before(*bed, -1)), dog = adult("dog", before(*bed, 1));
  use(bed, &Bed::ActivateJump, bear);
  use(bed, &Bed::ActivateSleep, dog);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Sleeping; }));
  int told = 0;
  bed->InterruptAll(false, "ActivateSleep", [&] { ++told; });
  // The callback has come by the time InterruptAll returns, so it does not mean that the dog is
  // out of the bed. The dog's own report is awaited before its height is checked.
  EXPECT_EQ(told, 1);
  EXPECT_EQ(bed->jumpSlots[0].activeAnimal, bear);
  EXPECT_EQ(reports[bear].all(), 0);
  ASSERT_TRUE(awaitReport(dog, 10));
  EXPECT_LT(heightAboveFloor(dog), 0.01f);
}

TEST_F(BedTest, TheNextSleeperIsNotWokenByWhatTheLastOneLeft) {
  const auto cat = kid("cat", before(*bed, -1));
  use(bed, &Bed::ActivateSleep, cat);
  run(0.7);
  cat->GetInterrupted(true, {});
  const auto dog = kid("dog", before(*bed, -1));
  use(bed, &Bed::ActivateSleep, dog);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Sleeping; }));
  // The cat's stay is long over and its place belongs to the dog. A late end of the cat's jump
  // must neither free slot 0 nor wake the dog.
  cat->jumpingController->End(true, {});  // reports the end of the jump a second time
  run(3);
  EXPECT_EQ(bed->sleepSlots[0].activeAnimal, dog);
  EXPECT_EQ(reports[dog].all(), 0);
}

TEST_F(BedTest, WhoeverGrowsUpInBedLeavesItFree) {
  const auto cat = kid("cat", before(*bed, -1));
  use(bed, &Bed::ActivateSleep, cat);
  ASSERT_TRUE(runUntil([&] { return cat->bodyState() == Body::Sleeping; }));
  run(1);
  // A grown cat with the same key appears while the kid is asleep. The test interrupts nobody, so
  // the slot and the sleeping animation must be cleared without that.
  adult("cat", before(*bed));
  run(2);
  EXPECT_FALSE(bed->sleepSlots[0].activeAnimal);
  EXPECT_NE(bed->skeletonAnimation->state()->current(0)->animation->name, "asleep 0");
}

TEST_F(BedTest, ATiredOneGoesToBedByItself) {
  // Every choice that does not belong to the bed is switched off, so the tired cat cannot pick
  // another one first.
  for (auto& use : findAll<ObjectOfInterest>()) use->manualDisable = use->interestObject != Ref<ItemBase>(bed);
  const auto cat = kid("cat", before(*bed, 6));
  cat->SetNeedValue(ENERGY, 0);
  ASSERT_TRUE(runUntil([&] { return cat->bodyState() == Body::Sleeping; }));
  EXPECT_EQ(cat->interactingItem, Ref<ItemBase>(bed));
  ASSERT_TRUE(runUntil([&] { return cat->GetNeedValue(ENERGY) == 100; }));
  // This is checked at the very moment when the need reads 100, so the cat must be back on the
  // floor by then.
  EXPECT_LT(heightAboveFloor(cat), 0.01f);
}

TEST_F(BedTest, ATiredOneThatIsDroppedOnItSleepsThere) {
  const auto cat = kid("cat", before(*bed));
  cat->SetNeedValue(ENERGY, 20);
  cat->OnDragStart({});
  cat->transform->setPosition(bed->transform->position() + glm::vec3(1.2f, 1.5f, -0.5f));
  run(0.02);
  // The place is set again after the short run, so the cat is let go exactly there whatever the
  // drag did to it meanwhile. With 1.2 to the right of the bed's origin, the second place is the
  // one it must get.
  cat->transform->setPosition(bed->transform->position() + glm::vec3(1.2f, 1.5f, -0.5f));
  cat->OnDragEnd({});
  ASSERT_TRUE(runUntil([&] { return cat->bodyState() == Body::Sleeping; }, 5));
  EXPECT_EQ(bed->sleepSlots[1].activeAnimal, cat);
  ASSERT_TRUE(runUntil([&] { return !bed->sleepSlots[1].activeAnimal; }, 120));
  EXPECT_EQ(cat->GetNeedValue(ENERGY), 100);
  EXPECT_LT(heightAboveFloor(cat), 0.01f);
}

// The bear is not tired, so it bounces. Then it comes down to the floor, not back up to where the player let it go.
TEST_F(BedTest, AGrownUpThatIsLetGoAboveItEndsOnTheFloor) {
  const auto bear = adult("bear", before(*bed));
  const auto high = bed->transform->position() + glm::vec3(0.8f, 3.5f, -0.5f);
  bear->OnDragStart({});
  bear->transform->setPosition(high);
  bear->OnDragContinue({}, TouchPhase::Stationary);
  bear->transform->setPosition(high);
  bear->OnDragEnd({});
  // No time has passed since the drag ended, so the bed must have taken the bear within OnDragEnd
  // itself.
  ASSERT_EQ(bear->interactingItem, Ref<ItemBase>(bed));
  ASSERT_TRUE(runUntil([&] { return !bear->interactingItem; }, 30));
  EXPECT_LT(heightAboveFloor(bear), 0.01f);
}

TEST_F(BedTest, ATapMakesAPillowJumpAndADragDoesNot) {
  // Either pillow may jump, so the sum of both heights is watched.
  const auto heights = [&] { return thing("Left pillow").transform->position().y + thing("Right pillow").transform->position().y; };
  const auto jumps = [&](float pixels) {
    const float before = heights();
    bed->OnClickStart({100, 100, 0});
    bed->OnClickContinue({100 + pixels, 100, 0});
    bed->OnClickEnd({100 + pixels, 100, 0});
    bool jumped = false;
    for (int i = 0; i < 60; ++i) {
      frame();
      // A jump is up and down again within these 60 frames, so each frame is looked at and not
      // just the last one. The second that follows lets the pillows settle before the next call
      // notes its starting height.
      jumped |= heights() > before + 0.2f;
    }
    run(1);
    return jumped;
  };
  EXPECT_TRUE(jumps(0));
  // The limit lies between 49 and 50 pixels: 49 is still a tap, and 50 is already a drag.
  EXPECT_TRUE(jumps(49));
  EXPECT_FALSE(jumps(50));
  EXPECT_FALSE(jumps(51));
}
