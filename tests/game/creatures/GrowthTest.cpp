/*
 * Checks what GrowAnimal puts in the place of an egg, a baby or a kid: the new object, its place,
 * size, clothes and the stars it brings. The fixture gives the house a nursery bed with two places
 * in it and two beside it, which putEgg fills. Growing replaces the creature's object, so the
 * tests and size look it up by its key again afterwards instead of keeping the old one.
 */
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

class GrowthTest : public CreatureHouse {
 protected:
  GrowthTest() {
    bed = SceneObject::create("bed")->add<NurseryBed>();
    bed->transform->setPosition({3, 1, 2});
    bed->bedSlots.resize(2);
    bed->extraBedSlots.resize(2);
    for (int i = 0; i < 2; ++i) {
      const auto place = static_cast<std::size_t>(i);
      bed->bedSlots[place].ID = bed->extraBedSlots[place].ID = i;
      // The offsets count from the bed at {3, 1, 2}. Place 1 in the bed lies at {4, 1.5, 2}, and
      // place 1 beside it at {8, 1, -7}.
      bed->bedSlots[place].positionOffset = {i, 0.5f, 0};
      bed->extraBedSlots[place].positionOffset = {4 + i, 0, -9};
    }
    house().nurseryBed = bed;
  }
  // Puts an egg into one of `places`, which lie in the bed or beside it.
  void putEgg(const std::string& key, std::vector<GenericBabySlot>& places, std::size_t place) {
    const auto egg = baby(key);
    // The stage is set back to Egg after the baby has been made, so that growing means hatching.
    creatures().SetAnimalStage(key, Stage::Egg);
    places[place].activeBabyAnimal = egg;
  }
  static float size(const char* key) { return house().GetAnimalObject(key)->transform->localScale().y; }
  Ref<NurseryBed> bed;
};

TEST_F(GrowthTest, AHatchedBabyTakesThePlaceOfItsEgg) {
  putEgg("dog", bed->bedSlots, 1);
  putEgg("owl", bed->extraBedSlots, 1);
  creatures().GrowAnimal("dog");
  creatures().GrowAnimal("owl");
  const auto dog = house().GetAnimalObject("dog")->get<Baby>(), owl = house().GetAnimalObject("owl")->get<Baby>();
  // The place has to point to the new baby, not to the egg that is gone.
  EXPECT_EQ(bed->bedSlots[1].activeBabyAnimal, Ref<BabyAnimal>(dog));
  EXPECT_EQ(bed->extraBedSlots[1].activeBabyAnimal, Ref<BabyAnimal>(owl));
  // It hatches hungry.
  EXPECT_EQ(dog->GetNeedValue(HUNGER), 0);
  // The owl's place is beside the bed, so it wears a basket on top of its own skin.
  EXPECT_EQ(owl->skinController->currentActiveSkinName, (std::vector<std::string>{"birds/owl baby", "egg basket"}));

  // The stars come between 6.8 and 7.2 after hatching, three for each of the two babies.
  run(6.8);
  EXPECT_TRUE(findAll<CollectibleReward>().empty());
  run(0.4);
  const auto stars = findAll<CollectibleReward>();
  // An ASSERT, because the fourth star is read next.
  ASSERT_EQ(stars.size(), 6u);
  // Star 0 belongs to the dog, whose place is at x 4, and star 3 is the first of the owl.
  const auto first = stars[0]->transform->position(), other = stars[3]->transform->position();
  EXPECT_NEAR(first.x, 4, 0.1f);  // the stars have begun to fall
  EXPECT_NEAR(first.z, 0, 0.1f);
  EXPECT_NEAR(other.z, -7.75f, 0.1f);  // the front edge of the floor, beyond which no star may land
  EXPECT_GT(other.y, -7.75f * 0.36397f);
}

TEST_F(GrowthTest, AKidJumpsOutOfTheBed) {
  baby("cat", {3, 1.5f, 2});
  creatures().GrowAnimal("cat");
  const auto cat = house().GetAnimalObject("cat")->get<Kid>();
  // The kid is led by hand until it has landed, and only then handed to AI.
  EXPECT_EQ(cat->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual);
  ASSERT_TRUE(runUntil([&] { return cat->behaviourState == GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI; }, 10));
  // The jump takes it from depth 2 in the bed to -2 in front of it.
  EXPECT_NEAR(cat->transform->position().z, -2, 0.1f);
}

TEST_F(GrowthTest, EveryoneSeesThatItGrew) {
  baby("cat", {3, 1.5f, 2});
  // A piece is worn when the current skin has an attachment for its slot. The skeleton is fetched
  // on each call, since it changes with the object.
  const auto wears = [](const char* slot) {
    const auto skeleton = house().GetAnimalObject("cat")->get<SkeletonRenderer>()->skeleton();
    return skeleton->skin()->get(skeleton->data->slot(slot), slot) != nullptr;
  };
  EXPECT_TRUE(wears("nappy") && !wears("scarf"));
  const float asBaby = size("cat");
  creatures().GrowAnimal("cat");
  // Gives the growing time to finish before the size is taken.
  run(3);
  EXPECT_TRUE(!wears("nappy") && wears("scarf"));
  const float asKid = size("cat");
  // Each step has to add more than 15 percent in height, so that it can be seen.
  EXPECT_GT(asKid, 1.15f * asBaby);
  creatures().GrowAnimal("cat");
  run(0.1);
  EXPECT_TRUE(!wears("nappy") && !wears("scarf"));
  EXPECT_GT(size("cat"), 1.15f * asKid);
}

TEST_F(GrowthTest, AnAdultStandsOnTheFloorBelow) {
  for (const char* key : {"cat", "dog"}) {
    kid(key, {0, 4, 0});
    creatures().GrowAnimal(key);
    // No frame has passed since the kid was 4 above the ground, so growing itself has to put the
    // adult on the floor.
    const auto place = house().GetAnimalObject(key)->transform->position();
    EXPECT_NEAR(place.y, HouseFloor::GetFloorYFromZStatic(place.z), 0.01f);
    const auto stars = findAll<CollectibleReward>();
    // Only the star of the first creature to grow up gives a hint. The key is compared as a
    // string, since comparing two char pointers would compare addresses.
    EXPECT_EQ(stars.back()->GetData()->showHintIfNotPickedUp, key == std::string("cat"));
  }
}

TEST_F(GrowthTest, NothingHappensToCreaturesThatAreNotThere) {
  // Gives the dog a stage but no object in the house, so there is nothing to grow and the stage
  // stays.
  creatures().FakeUnlockAnimal("dog", Stage::Kid);
  creatures().GrowAnimal("dog");
  EXPECT_EQ(creatures().GetAnimalStage("dog"), Stage::Kid);
  // The owl has no stage from which it could grow, which is worth a warning.
  creatures().GrowAnimal("owl");
  EXPECT_EQ(logged(LogType::Warning, "animal owl is not in a growable state"), 1);
}
