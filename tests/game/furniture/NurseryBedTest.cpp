/*
 * Checks how kids sleep in the nursery bed, how adults watch over it and what a carried, tired kid
 * is shown. A baby rabbit lies in the bed before each test begins. Most tests start a stay with
 * `use`, let the game run until a body state or a report arrives, and then read the good and bad
 * counts in `reports`.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/house/HouseController.h"
#include "game/progression/hints/SlotHint.h"
#include "tests/game/furniture/SlotHouse.h"

using namespace nibbets;

class NurseryBedTest : public SlotHouse {
 protected:
  NurseryBedTest() { layBaby("rabbit"); }
};

TEST_F(NurseryBedTest, KidsSleepInWhatTheLittleOnesLeave) {
  const auto taken = nursery->GetBedSlotByAnimal("rabbit")->ID;
  // The spot is noted before the stay begins, since the cat has to be back within 0.01 of it once
  // it has reported.
  const auto cat = kid("cat", before(*nursery));
  const auto home = cat->transform->position();
  use(nursery, &NurseryBed::ActivateSleep, cat);
  const auto* place = nursery->GetBedSlotByAnimal("cat");
  ASSERT_TRUE(place);
  EXPECT_NE(place->ID, taken);
  ASSERT_TRUE(runUntil([&] { return cat->bodyState() == Body::Sleeping; }));
  EXPECT_GT(heightAboveFloor(cat), 1);
  ASSERT_TRUE(awaitReport(cat));
  EXPECT_EQ(reports[cat].good, 1);
  EXPECT_LT(glm::distance(cat->transform->position(), home), 0.01f);
  EXPECT_TRUE(place->IsEmpty());
}

TEST_F(NurseryBedTest, AnAdultWatchesUntilItHasSeenEnough) {
  const auto bear = adult("bear", before(*nursery, 5));
  use(nursery, &NurseryBed::ActivateWatch, bear);
  ASSERT_TRUE(runUntil([&] { return bear->bodyState() == Body::Animating; }));
  // "idle/bodyLeft" is just 13 characters long, so whatever follows it in the animation's name is
  // accepted.
  EXPECT_EQ(bear->skeletonAnimation->state()->current(TrackBody)->animation->name.substr(0, 13), "idle/bodyLeft");
  ASSERT_TRUE(awaitReport(bear));
  EXPECT_EQ(reports[bear].good, 1);
  EXPECT_EQ(bear->skeletonAnimation->state()->current(TrackFace)->animation->name, "emotions/faceEmpty01");
}

TEST_F(NurseryBedTest, NobodyWatchesAnEmptyBed) {
  const auto bear = adult("bear", before(*nursery));
  EXPECT_TRUE(nursery->CheckAvailability(bear, "ActivateWatch", false));
  EXPECT_FALSE(nursery->CheckAvailability(bear, "ActivateSleep", false));
  // Empties the slots directly, so the same question about the same bear now gets the opposite
  // answer.
  for (auto& slot : nursery->bedSlots) slot.activeBabyAnimal = {};
  EXPECT_FALSE(nursery->CheckAvailability(bear, "ActivateWatch", false));
  // The call is made in spite of the refusal, and must by itself leave the bear without a thing to
  // use.
  use(nursery, &NurseryBed::ActivateWatch, bear);
  EXPECT_FALSE(bear->interactingItem);
}

TEST_F(NurseryBedTest, AnInterruptedWatchEndsAtOnce) {
  const auto bear = adult("bear", before(*nursery, 5));
  for (const bool isInstant : {true, false})
    for (const auto moment : {Body::Moving, Body::Animating}) {
      SCOPED_TRACE(testing::Message() << (isInstant ? "at once " : "") << (moment == Body::Moving ? "on the way" : "while it watches"));
      // Each of the four rounds expects exactly one report, so counts of the round before must not
      // remain.
      reports.clear();
      bear->transform->setPosition(before(*nursery, 5));
      use(nursery, &NurseryBed::ActivateWatch, bear);
      ASSERT_TRUE(runUntil([&] { return bear->bodyState() == moment; }, 10));
      run(0.3);
      int told = 0;
      bear->GetInterrupted(isInstant, [&] { ++told; });
      // The failure is reported within the call itself, even if the interruption is not instant.
      // Only the callback that raises `told` may come later.
      EXPECT_EQ(reports[bear].bad, 1);
      ASSERT_TRUE(runUntil([&] { return told > 0; }, 10));
      // Leaves time for a belated second report, which would raise the sum above 1.
      run(3);
      EXPECT_EQ(reports[bear].all(), 1);
      EXPECT_TRUE(nursery->watchSlots[0].IsEmpty());
    }
}

TEST_F(NurseryBedTest, ATiredKidThatIsCarriedSeesWhereItCouldSleep) {
  for (int i = 0; i < 6; ++i) HouseController::Instance->slotHints.push_back(SceneObject::create("hint")->add<SlotHint>());
  // Lets the hints react for 0.1 seconds, then counts the active ones above the bed and less than
  // 6 units to its side.
  const auto shown = [&] {
    run(0.1);
    const auto isHere = [&](auto& hint) {
      const auto away = hint->transform->position() - nursery->transform->position();
      return hint->active && std::abs(away.x) < 6 && away.y > 0;  // leaves out the hints of the play mat in front of the bed
    };
    return std::count_if(HouseController::Instance->slotHints.begin(), HouseController::Instance->slotHints.end(), isHere);
  };
  const auto cat = kid("cat", before(*nursery));
  // The values 90 and 89 lie on both sides of the limit. The second is set during the same carry,
  // so the hints have to follow the need while the kid is held.
  cat->SetNeedValue(ENERGY, 90);
  cat->OnDragStart({});
  EXPECT_EQ(shown(), 0);
  cat->SetNeedValue(ENERGY, 89);
  EXPECT_EQ(shown(), 2);  // the third place is taken
  cat->OnDragCanceled({});
  EXPECT_EQ(shown(), 0);
}
