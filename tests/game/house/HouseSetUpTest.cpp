#include <algorithm>
#include <cmath>
#include <set>

#include "game/backbone/GlobalConstants.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/Kid.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The house as the player finds it on the first day and after a restart.
class HouseSetUpTest : public PlayingTest {
 protected:
  static HouseController& house() { return *HouseController::Instance; }
  static ItemBox& milkBox() { return *ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG); }
  static std::size_t rewards() { return house().collectibleRewards.size(); }
};

// The first egg gives three stars, which fill the bar and pay for the first box.
TEST_F(HouseSetUpTest, TheFirstEggPaysForTheFirstBox) {
  playAsNew("House");
  const auto egg = house().GetAnimalObject("cat");
  ASSERT_TRUE(egg);
  EXPECT_EQ(house().nurseryBed->bedSlots[1].activeBabyAnimal->object, egg.get());
  EXPECT_FALSE(findObject("Settings button"));
  ASSERT_TRUE(knockUntil([&] { return rewards() == 3; }));
  EXPECT_TRUE(findObject("Settings button"));
  EXPECT_FALSE(milkBox().isActive());

  // Stars that the player leaves on the floor are collected by themselves, and fill the bar.
  ASSERT_TRUE(runUntil([&] { return CurrencyManager::Instance->GetCurrencyAmount("reward") == 1; }, 40));
  EXPECT_EQ(rewards(), 0u);
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::CollectableRewardCompleted);
  EXPECT_TRUE(milkBox().isActive());
  EXPECT_FALSE(house().IsMilkMachineUnlocked());
  hand.tap(*milkBox().lockGraphic);
  ASSERT_TRUE(knockUntil([&] { return house().IsMilkMachineUnlocked(); }));
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 0);
}

// A reward outside of the view could never be found, and would keep its spot for ever.
TEST_F(HouseSetUpTest, WhatHidesInTheHouseCanBeSeen) {
  play("House");
  HiddenRewardsManager::Instance->SpawnAllAvailableRewards();
  ASSERT_FALSE(house().collectibleRewards.empty());
  const auto view = house().activeAreaConfinerController->Bounds();
  for (auto& reward : house().collectibleRewards) {
    EXPECT_GT(reward->GetData()->position.x, view.lower.x) << reward->GetData()->id;
    EXPECT_LT(reward->GetData()->position.x, view.upper.x) << reward->GetData()->id;
  }
}

TEST_F(HouseSetUpTest, WhatLiesOnTheFloorIsThereTomorrow) {
  play("House");
  house().SpawnCollectableReward({3, 0, -1}, "star", 2, false, {0, 0, 0}, false, "", false, false);
  HouseManager::Instance->collectablesData.push_back(
      std::make_shared<CollectibleData>(CollectibleData{CollectibleType::Food, {-2, 0, -3}, "MilkBottle", 1, false, "", false, false}));
  HouseManager::Instance->SaveCollectableItems();
  changeTo("_StartScene");
  changeTo("House");
  ASSERT_EQ(rewards(), 1u);
  EXPECT_EQ(house().collectibleRewards[0]->GetData()->amount, 2);
  EXPECT_NEAR(house().collectibleRewards[0]->transform->position().x, 3, 0.01f);
  ASSERT_EQ(house().foodItems.size(), 1u);
  EXPECT_TRUE(house().GetBabyFoodOnGround());

  auto* reward = house().collectibleRewards[0].get();  // two fingers tap the reward at once
  reward->CollectReward();
  reward->CollectReward();
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), 2);
}

// A creature that is spawned sets up new needs, which must not replace the saved ones.
TEST_F(HouseSetUpTest, CreaturesComeBackWhereTheyWereAndAsTheyFelt) {
  play("House");
  AnimalManager::Instance->FakeUnlockAnimal("dog", AnimalManager::Kid);
  const auto dog = house().SpawnKid("dog", {-8, house().GetFloorYFromZ(-2), -2});
  dog->object->get<Kid>()->SetNeedValue(FUN, 17);
  changeTo("_StartScene");
  const auto left = HouseManager::Instance->GetAnimalHouseData("dog")->position;
  EXPECT_NEAR(left.x, -8, 3);  // the dog may have walked a little
  changeTo("House");
  const auto again = house().GetAnimalObject("dog");
  ASSERT_TRUE(again);
  EXPECT_NEAR(again->transform->position().x, left.x, 3);
  EXPECT_NEAR(again->get<Kid>()->GetNeedValue(FUN), 17, 5);
}

// The game was killed before the place of the creature was saved.
TEST_F(HouseSetUpTest, ACreatureWithoutAPlaceStandsInAnOpenRoom) {
  play("House");
  AnimalManager::Instance->FakeUnlockAnimal("dog", AnimalManager::Kid);
  changeTo("_StartScene");
  changeTo("House");
  const auto dog = house().GetAnimalObject("dog");
  ASSERT_TRUE(dog);
  EXPECT_TRUE(house().CheckHouseAreaAccessibility(dog->get<GrownAnimal>(), dog->transform->position()));
}

// The player may open all egg boxes before the first egg has hatched.
TEST_F(HouseSetUpTest, EveryEggHasItsPlace) {
  play("House");
  std::set<std::pair<int, int>> places;
  const auto& creatures = AnimalManager::Instance->data->animalDict;
  for (auto& row : creatures) {
    AnimalManager::Instance->UnlockAnimal(row.Key, AnimalManager::Egg);
    const auto egg = house().GetAnimalObject(row.Key);
    ASSERT_TRUE(egg) << row.Key;
    const auto place = egg->transform->position();
    places.emplace(std::lround(place.x * 10), std::lround(place.z * 10));
  }
  EXPECT_EQ(places.size(), creatures.size());
}

TEST_F(HouseSetUpTest, TheFloorAndThrows) {
  EXPECT_FLOAT_EQ(HouseController::GetFloorYFromZStatic(10), 3.6397023f);
  EXPECT_FLOAT_EQ(HouseController::GetFloorZFromYStatic(3), 5.7697024f);
  EXPECT_FLOAT_EQ(HouseController::GetFloorZFromYStatic(-5), -7.692937f);
  const auto flat = HouseController::CalculateVelocityTowardsPoint({0, 0, 0}, {4, 0, -2});
  EXPECT_NEAR(flat.x, 4.188f, 0.002f);
  EXPECT_NEAR(flat.y, 7.598f, 0.002f);
  EXPECT_NEAR(flat.z, -2.094f, 0.002f);
  EXPECT_NEAR(HouseController::CalculateVelocityTowardsPoint({0, 2, 0}, {0, 0, 0}).y, 9.082f, 0.002f);
}

// All rooms are furnished from the beginning, but the view ends where the closed rooms begin.
TEST_F(HouseSetUpTest, ThePlayerSeesAsFarAsRoomsAreOpen) {
  const auto leftEdge = [] { return house().activeAreaConfinerController->Bounds().lower.x; };
  play("House");
  EXPECT_GT(leftEdge(), -16);
  auto& stories = *StoryTimeManagerData::Instance;
  for (const char* key : {"1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws"}) stories.GetStoryTime(key)->isLive = true;
  stories.Update();
  SavedData::SetString("Story_Played", "1|1|1");
  changeTo("_StartScene");
  changeTo("House");
  EXPECT_LT(leftEdge(), -59);
}

// A kid that acts by itself stays a little inside the open rooms. The tutorial may lead it to their edge.
TEST_F(HouseSetUpTest, NobodyWalksOutOfTheOpenHouse) {
  play("House");
  AnimalManager::Instance->FakeUnlockAnimal("dog", AnimalManager::Kid);
  const auto dog = house().SpawnKid("dog", {0, 0, 0}).as<GrownAnimal>();
  dog->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
  const float edge = house().activeAreaConfinerController->Bounds().upper.x;
  EXPECT_TRUE(house().CheckHouseAreaAccessibility(dog, {edge - 1.5f, 0, -6}));
  EXPECT_FALSE(house().CheckHouseAreaAccessibility(dog, {edge - 0.5f, 0, -6}));
  dog->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Tutorial;
  EXPECT_TRUE(house().CheckHouseAreaAccessibility(dog, {edge - 0.5f, 0, -6}));
}
