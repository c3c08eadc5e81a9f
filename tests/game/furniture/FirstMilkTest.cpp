/*
 * Plays a new game from the start with taps, knocks and one pulled bottle, up to a baby that
 * drinks. Each step waits for what the one before has brought: knocking yields a reward, the
 * reward opens the lock, and the machine then offers three bottles. At the end the house is left
 * and entered again to see what was saved.
 */
#include "game/backbone/GlobalConstants.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemBox.h"
#include "tests/game/furniture/MilkHand.h"

using namespace nibbets;

// A new player's way from the egg to the first milk, with nothing but a finger.
class FirstMilkTest : public MilkHand {};

TEST_F(FirstMilkTest, FromTheEggToAFedBaby) {
  playAsNew("House");
  const auto& box = *ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  ASSERT_TRUE(knockUntil([&] { return !HouseCollectables::Instance->collectibleRewards.empty(); }));
  ASSERT_TRUE(runUntil([&] { return CurrencyManager::Instance->GetCurrencyAmount("reward") == 1; }, 60));
  hand.tap(*box.lockGraphic);
  ASSERT_TRUE(knockUntil([&] { return house().IsMilkMachineUnlocked(); }));
  EXPECT_EQ(machine().GetActiveBottleCount(), 3);

  const auto cat = house().GetAnimalObject("cat")->get<Baby>();
  ASSERT_TRUE(runUntil([&] { return cat->state == BabyAnimal::State::AskingForFood; }, 60));
  // The hatching screen has to be closed before a finger can pull a bottle to the baby.
  ASSERT_TRUE(runUntil([&] { return !HatchingUI::IsOpen(); }, 10));
  ASSERT_TRUE(pull(cat->transform->position() + glm::vec3(0, 0.6f, 0)));
  letGo();
  EXPECT_EQ(cat->state, BabyAnimal::State::Eating);
  EXPECT_EQ(machine().GetActiveBottleCount(), 2);

  changeTo("_StartScene");
  changeTo("House");
  // The bottle that was drunk must not come back, neither in the machine, which stays at 3 - 1 =
  // 2, nor as food on the floor.
  EXPECT_EQ(machine().GetActiveBottleCount(), 2);
  EXPECT_TRUE(HouseCollectables::Instance->foodItems.empty());
}
