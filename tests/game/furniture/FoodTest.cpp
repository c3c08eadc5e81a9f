/*
 * Pulls milk bottles out of the machine with a simulated finger and follows them to a mouth, to
 * the floor or through a change of scene. pull() leaves the bottle in the hand, and letGo() or
 * fling() decides what becomes of it. bottles() is compared with what is still in the machine, and
 * savedFood() and foodItems with what is outside it. Creatures are held still by a long idle where
 * the food has to meet them, and are left to walk where they should find it.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/furniture/toys/BabyGym.h"
#include "game/house/HouseCollectables.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/furniture/MilkHouse.h"

using namespace nibbets;

class FoodTest : public MilkHouse {
 protected:
  // Each test begins with three bottles in the machine, and the counts in the tests start from
  // there.
  FoodTest() { fill(3); }
  Ref<Kid> hungryKid(const std::string& key, glm::vec3 place) {
    const auto made = kid(key, place);
    made->SetNeedValue(HUNGER, 20);
    return made;
  }
  static glm::vec3 belly(const Ref<Animal>& animal) { return animal->transform->position() + glm::vec3(0, 0.6f, 0); }
  // Holds food beside each part of each creature, since a small child aims at any of them, or at the speech bubble that shows the food.
  // `letGoAt` then brings the food there.
  void feedEverybody(glm::vec3 beside, const std::function<void(glm::vec3)>& letGoAt) {
    const std::pair<const char*, std::function<glm::vec3(const Animal&)>> places[] = {
        {"mouth", [](auto& animal) { return animal.skeletonAnimation->bounds().center(); }},
        {"arm",
         [](auto& animal) {
           const auto seen = animal.skeletonAnimation->bounds();
           return glm::vec3(seen.lower.x, seen.center().y, 0);
         }},
        {"feet", [](auto& animal) { return animal.transform->position(); }},
        {"bubble", [](auto& animal) { return animal.dialogController->GetBubble()->bubbleImage->bounds().center(); }}};
    const glm::vec3 spot(-2, HouseFloor::GetFloorYFromZStatic(-3), -3);
    const std::pair<const char*, std::function<Ref<Animal>()>> creatures[] = {{"baby",
                                                                               [&] {
                                                                                 return Ref<Animal>(baby("cat", {2, 1.5f, 1.5f}));
                                                                               }},
                                                                              {"kid", [&] { return Ref<Animal>(hungryKid("dog", spot)); }},
                                                                              {"adult", [&] {
                                                                                 const auto bear = adult("bear", spot);
                                                                                 bear->SetNeedValue(HUNGER, 20);
                                                                                 return Ref<Animal>(bear);
                                                                               }}};
    for (auto& [creature, make] : creatures)
      for (auto& [place, find] : places) {
        SCOPED_TRACE(std::string(creature) + ", " + place);
        fill(1);
        const auto animal = make();
        // A grown creature idles for 60 seconds so that it does not walk off or fetch the food by
        // itself. A baby is no GrownAnimal, so the cast gives null and it is left alone.
        if (const auto grown = animal.as<GrownAnimal>()) grown->IdleInPlace(true, 60, {}, false);
        animal->ShowBubble(house().hungerEmoticonKid, 60);
        run(0.5);
        const auto bottle = pull(find(*animal) + beside);
        ASSERT_TRUE(bottle);
        // Adults do not take milk otherwise, and this test is about the aim and not about the
        // taste.
        bottle->foodSlot.canEatAdult = true;
        letGoAt(find(*animal));
        const auto baby = animal.as<Baby>();
        const auto grown = animal.as<GrownAnimal>();
        EXPECT_TRUE(baby ? baby->state == BabyAnimal::State::Eating : grown->bodyState() == Body::Eating);
        destroy(Ref<SceneObject>(animal->object));
        run(0.1);
      }
  }
};

TEST_F(FoodTest, ABabyDrinksWhatIsHeldOutToIt) {
  const auto cat = baby("cat", {2, 1.5f, 1.5f});
  const auto bottle = pull(belly(cat));
  ASSERT_TRUE(bottle);
  EXPECT_EQ(bottles(), 2);
  // Food in the hand already counts as saved, and it is taken out again as soon as the baby eats.
  EXPECT_EQ(savedFood(), 1u);
  letGo();
  EXPECT_EQ(cat->state, BabyAnimal::State::Eating);
  // The reference turns empty once the bottle is gone. Other tests wait for the same sign.
  EXPECT_FALSE(bottle);
  EXPECT_EQ(savedFood(), 0u);
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::FeedFirstBaby);
}

TEST_F(FoodTest, DroppedItLiesOnTheFloorAlsoTomorrow) {
  const auto bottle = pull({-3, 2, 0});
  EXPECT_GT(heightAboveFloor(bottle), 1);
  EXPECT_FALSE(bottle->IsInterruptible(true));
  letGo();
  ASSERT_TRUE(runUntil([&] { return std::abs(heightAboveFloor(bottle)) < 0.01f; }, 3));
  // The bottle may still move a little when it first touches the floor, so its place is noted only
  // after it has come to rest.
  run(0.2);
  const auto place = bottle->transform->position();
  EXPECT_NEAR(place.x, -3, 0.5f);
  // A bottle on the floor belongs to no other object, so nothing that moves in the house takes it
  // along.
  EXPECT_EQ(bottle->transform->parent(), nullptr);
  leave();
  comeBack();
  ASSERT_EQ(HouseCollectables::Instance->foodItems.size(), 1u);
  EXPECT_LT(glm::distance(HouseCollectables::Instance->foodItems[0]->transform->position(), place), 0.1f);
  EXPECT_EQ(bottles(), 2);
}

TEST_F(FoodTest, ItCanBeCaughtInTheAir) {
  const auto bottle = pull({0, 3.5f, 0});
  letGo();
  run(0.3);
  EXPECT_GT(heightAboveFloor(bottle), 0.5f);
  auto place = onScreen(bottle->spriteRenderer->bounds().center());
  Input::fingerDown(8, place);
  // The second finger moves up by 8 steps of 8 pixels, 64 in all, which must be enough to catch
  // the bottle while it falls.
  for (int step = 0; step < 8; ++step) {
    frame();
    Input::fingerMove(8, place += glm::vec2(0, 8));
  }
  const float height = heightAboveFloor(bottle);
  run(1);
  // Without the catch the bottle would have reached the floor within this second. In the hand it
  // may sink by 0.3 at most.
  EXPECT_GE(heightAboveFloor(bottle), height - 0.3f);
  Input::fingerUp(8, place);
  ASSERT_TRUE(runUntil([&] { return std::abs(heightAboveFloor(bottle)) < 0.01f; }, 3));
}

TEST_F(FoodTest, WhoIsGivenFood) {
  struct Case {
    const char* name;
    std::function<Ref<GrownAnimal>(glm::vec3)> make;
    bool eats;
  };
  const std::vector<Case> cases{{"a hungry kid", [&](glm::vec3 place) { return hungryKid("dog", place); }, true},
                                {"one that is full", [&](glm::vec3 place) { return kid("owl", place); }, false},
                                {"an adult, who wants no milk",
                                 [&](glm::vec3 place) {
                                   const auto bear = adult("bear", place);
                                   bear->SetNeedValue(HUNGER, 0);
                                   return Ref<GrownAnimal>(bear);
                                 },
                                 false}};
  for (auto& [name, make, eats] : cases) {
    SCOPED_TRACE(name);
    const auto animal = make({-2, HouseFloor::GetFloorYFromZStatic(-3), -3});
    // Whatever the creature began by itself is stopped first, and then it idles in place.
    // Otherwise it might be busy or gone when the bottle arrives.
    animal->GetInterrupted(true, {});
    animal->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
    animal->IdleInPlace(true, 60, {}, false);
    const auto bottle = pull(belly(animal));
    ASSERT_TRUE(bottle);
    letGo();
    EXPECT_EQ(animal->bodyState() == Body::Eating, eats);
    // The result is ignored on purpose. For those who refuse the milk the 10 seconds simply run
    // out, and the next line decides.
    runUntil([&] { return !bottle; }, 10);
    EXPECT_EQ(!bottle, eats);
    if (eats) {
      EXPECT_GT(animal->GetNeedValue(HUNGER), 90);
    } else {
      EXPECT_NEAR(heightAboveFloor(bottle), 0, 0.01f);
    }
    destroy(Ref<SceneObject>(animal->object));
  }
}

TEST_F(FoodTest, WhoeverIsHungryTakesWhatTouchesIt) {
  feedEverybody({0, 0, 0}, [this](auto) { letGo(); });
}

// The food hangs far behind such a finger.
TEST_F(FoodTest, WhoeverIsHungryTakesWhatIsFlungThere) {
  // Two frame rates and two durations make 4 flings for each of the 12 rounds. At a low rate or
  // with no duration the finger gives very few positions, and the food must still arrive.
  for (const double pictures : {60, 20})
    for (const double seconds : {0.0, 0.1}) {
      SCOPED_TRACE(std::to_string(seconds) + " seconds, with " + std::to_string(pictures) + " pictures each");
      feedEverybody({3, 2, 0}, [&](glm::vec3 place) { fling(onScreen(place), seconds, pictures); });
    }
}

TEST_F(FoodTest, ItFallsBeforeFurniture) {
  const auto mats = findAll<BabyGym>(Inactive::Include);
  // There are several gyms, some of them inactive, so the mat is picked by its name and switched
  // on.
  const auto mat = std::ranges::find(mats, "Play mat", [](auto& gym) { return gym->object->name; });
  ASSERT_NE(mat, mats.end());
  (*mat)->object->setActive(true);
  const float depth = (*mat)->transform->position().z;
  const auto bottle = pull((*mat)->transform->position() + glm::vec3(0, 1.2f, 0));
  EXPECT_LT(bottle->transform->position().z, depth);  // seen already in the player's hand
  letGo();
  ASSERT_TRUE(runUntil([&] { return std::abs(heightAboveFloor(bottle)) < 0.01f; }, 3));
  // A smaller z is nearer to the viewer. The bottle must stay in front of the mat after the fall
  // too, or the mat would cover it.
  EXPECT_LT(bottle->transform->position().z, depth);
}

TEST_F(FoodTest, AHungryKidWalksToABottleAndTheFingerMayBeQuicker) {
  const auto bottle = pull({-4, 1, 0});
  letGo();
  run(1);
  const auto dog = hungryKid("dog", {2, HouseFloor::GetFloorYFromZStatic(-3), -3});
  dog->SetNeedValue(HUNGER, 0);
  ASSERT_TRUE(runUntil([&] { return bottle->foodSlot.activeAnimal == Ref<GrownAnimal>(dog); }, 20));
  EXPECT_EQ(dog->bodyState(), Body::Moving);
  run(0.3);
  // The player takes the bottle away before the kid arrives.
  const auto place = onScreen(bottle->transform->position() + glm::vec3(0, 0.4f, 0));
  hand.drag(place, place + glm::vec2(-60, 120));
  EXPECT_FALSE(bottle->foodSlot.activeAnimal);
  // The dog may keep walking for another reason or still be tied to the bottle for a moment, but
  // it must not go on walking towards it.
  EXPECT_FALSE(dog->interactingItem == Ref<ItemBase>(bottle) && dog->bodyState() == Body::Moving);
  run(1);
  // The need is set to 0 again, so the dog looks for food anew and finds the bottle where the
  // finger has left it.
  dog->SetNeedValue(HUNGER, 0);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Eating; }, 40));
  ASSERT_TRUE(runUntil([&] { return !bottle; }, 15));
  EXPECT_GT(dog->GetNeedValue(HUNGER), 90);
  EXPECT_EQ(savedFood(), 0u);
}

// A bottle must fall to the floor when touches are switched off, or the player leaves the house, while a finger holds it.
TEST_F(FoodTest, NoBottleStaysInTheAir) {
  auto bottle = pull({0, 3, 0});
  TouchControls::Instance->EnableTouches(false);
  ASSERT_TRUE(runUntil([&] { return std::abs(heightAboveFloor(bottle)) < 0.01f; }, 3));
  TouchControls::Instance->EnableTouches(true);
  letGo();
  // The variable now means the second bottle. The first one stays on the floor and is counted
  // later.
  bottle = pull({-2, 3, 0});
  leave();
  // The finger is lifted only after the house has been left, so this release cannot be what brings
  // the bottle down.
  letGo();
  comeBack();
  ASSERT_EQ(HouseCollectables::Instance->foodItems.size(), 2u);
  for (auto& food : HouseCollectables::Instance->foodItems) EXPECT_NEAR(heightAboveFloor(food), 0, 0.01f);
  // Three were filled in and two lie on the floor, so one is left. A bottle that was saved twice
  // would show in one of the two counts.
  EXPECT_EQ(bottles(), 1);
}
