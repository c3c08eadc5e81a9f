/*
 * Plays the table of furniture uses with a fresh creature for each run, first to the natural end
 * and then with the creature called away early. Each run clears the reports, starts the use, lets
 * time pass and checks that one report came and that nothing still holds the creature. The last
 * test locks an armchair and a bench under two sleepers.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// What creatures do with the things of the house, from the first step to the last.
class FurnitureTest : public FurnishedHouse {
 protected:
  Ref<GrownAnimal> guest(const Use& use) {
    // The floor height is taken at z = -4, where the creature is placed, so it starts on the
    // floor.
    const glm::vec3 place{10, HouseFloor::GetFloorYFromZStatic(-4), -4};
    const Ref<GrownAnimal> animal = use.forKid ? Ref<GrownAnimal>(kid("dog", place)) : Ref<GrownAnimal>(adult("bear", place));
    animal->SetNeedValue(ENERGY, 60);
    return animal;
  }
  void expectFree(const Ref<GrownAnimal>& animal) {
    EXPECT_FALSE(animal->interactingItem);
    EXPECT_NEAR(heightAboveFloor(animal), 0, 0.05f);
    EXPECT_FALSE(isPartOfThing(*animal));
    EXPECT_EQ(loopingSounds(), quiet);
  }
  // Counted after the base constructor has furnished the house and before the test begins, so it
  // is the number of loops in the idle house.
  const int quiet = loopingSounds();
};

TEST_F(FurnitureTest, EverybodyIsDoneInTheEndAndStandsOnTheFloor) {
  for (auto& use : uses()) {
    SCOPED_TRACE(use.name);
    const auto animal = guest(use);
    reports.clear();
    use.start(*this, animal);
    ASSERT_TRUE(awaitReport(animal, 400));
    EXPECT_EQ(reports[animal].good, 1);
    run(1);
    expectFree(animal);
    // The next use may need the same dog or bear at the same place, so this one goes first.
    destroy(Ref<SceneObject>(animal->object));
    run(0.1);
  }
}

TEST_F(FurnitureTest, WhoeverIsCalledAwayIsFreeAtOnce) {
  for (auto& use : uses())
    for (const double moment : {0.1, 1.2, 4.0}) {
      SCOPED_TRACE(testing::Message() << use.name << " after " << moment);
      const auto animal = guest(use);
      reports.clear();
      use.start(*this, animal);
      run(moment);
      animal->GetInterrupted(true, {});
      run(3);
      // A use that is called away need not end well, so all() is asked instead of good. Both a
      // missing and a doubled report fail.
      EXPECT_EQ(reports[animal].all(), 1);
      EXPECT_FALSE(animal->interactingItem);
      EXPECT_EQ(loopingSounds(), quiet);
      destroy(Ref<SceneObject>(animal->object));
      run(0.1);
    }
}

// Stories lock the things on their stage. A sleeper who stayed there would wake up in the middle of the play.
TEST_F(FurnitureTest, WhoeverSleepsOnAThingThatAStoryLocksLeavesSoon) {
  const auto chair = find<Armchair>();
  const auto bench = find<BenchHall>();
  const auto dog = kid("dog", before(*chair));
  const auto bear = adult("bear", before(*bench));
  use(chair, &Armchair::ActivateSleep, dog);
  use(bench, &BenchHall::ActivateSleep, bear);
  // Locking before both are asleep would test an interrupted approach and not a sleeper.
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Sleeping && bear->bodyState() == Body::Sleeping; }, 5));
  for (const auto& thing : {chair->object, bench->object}) ObjectOfInterest::LockAllOf(*thing);
  run(4);
  for (const Ref<GrownAnimal>& animal : {Ref<GrownAnimal>(dog), Ref<GrownAnimal>(bear)}) {
    EXPECT_EQ(reports[animal].all(), 1);
    expectFree(animal);
  }
}
