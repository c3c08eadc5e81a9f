#include "game/furniture/Armchair.h"
#include "game/furniture/BearToy.h"
#include "game/furniture/BenchHall.h"
#include "game/furniture/Bookshelf.h"
#include "game/furniture/NurseryPlant.h"
#include "game/furniture/Piano.h"
#include "tests/game/furniture/SlotHouse.h"

using namespace nibbets;

// What creatures do with the things of nursery and living room, from the first step to the last.
class FurnitureTest : public SlotHouse {
 protected:
  using Start = std::function<void(FurnitureTest&, const Ref<GrownAnimal>&)>;
  struct Use {
    const char* name;
    bool forKid;
    Start start;
  };

  template <class Thing, class Activate>
  static Start of(Activate activate) {
    return [activate](FurnitureTest& test, const Ref<GrownAnimal>& animal) { test.use(find<Thing>(Inactive::Include), activate, animal); };
  }
  static std::vector<Use> uses() {
    return {{"piano", false, of<Piano>(&Piano::ActivatePiano)},
            {"hanging from the shelf", true, of<Bookshelf>(&Bookshelf::ActivateHanging)},
            {"dusting the shelf", false, of<Bookshelf>(&Bookshelf::ActivateDusting)},
            {"watering", false, of<NurseryPlant>(&NurseryPlant::ActivateWatering)},
            {"in the bench", true, of<BenchHall>(&BenchHall::ActivateHideInside)},
            {"behind the bench", false, of<BenchHall>(&BenchHall::ActivateHideBehind)},
            {"on the bench", false, of<BenchHall>(&BenchHall::ActivateSleep)},
            {"in the armchair", false, of<Armchair>(&Armchair::ActivateSleep)},
            {"at the bear's belly", true, of<BearToy>(&BearToy::ActivateSleep)},
            {"telling the bear", false, of<BearToy>(&BearToy::ActivatePoke)}};
  }

  FurnitureTest() {
    house().EnableRoom("LivingRoom");
    house().SetRoomActive("LivingRoom");
    for (auto& item : findAll<SlotItem>(Inactive::Include)) item->object->setActive(true);
    for (auto& thing : findAll<ObjectOfInterest>(Inactive::Include)) thing->manualDisable = true;  // nothing else calls
    run(0.2);
  }
  Ref<GrownAnimal> guest(const Use& use) {
    const glm::vec3 place{10, HouseController::GetFloorYFromZStatic(-4), -4};
    const Ref<GrownAnimal> animal = use.forKid ? Ref<GrownAnimal>(kid("dog", place)) : Ref<GrownAnimal>(adult("bear", place));
    animal->SetNeedValue(ENERGY, 60);
    return animal;
  }
  void expectFree(const Ref<GrownAnimal>& animal) {
    EXPECT_FALSE(animal->interactingItem);
    EXPECT_NEAR(heightAboveFloor(animal), 0, 0.05f);
    EXPECT_FALSE(animal->transform->parent() && animal->transform->parent()->object->get<SlotItem>());
  }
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
      EXPECT_EQ(reports[animal].all(), 1);
      EXPECT_FALSE(animal->interactingItem);
      destroy(Ref<SceneObject>(animal->object));
      run(0.1);
    }
}
