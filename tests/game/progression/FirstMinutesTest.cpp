#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/testkit/Hand.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/Food.h"
#include "game/house/CurrencyManager.h"
#include "game/house/ItemBox.h"
#include "game/house/ItemManager.h"
#include "game/progression/HatchingUI.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// A new player's first minutes with nothing but a finger, from the egg to a kid that walks about. In each of them the
// process may be killed: the player goes on from there, and nothing is lost or given twice.
class FirstMinutesTest : public Sittings, public testing::WithParamInterface<std::pair<int, float>> {
 protected:
  using Stage = AnimalManager::AnimalStage;
  FirstMinutesTest() { isFirst = false; }

  static HouseController& house() { return *HouseController::Instance; }
  static Stage stage() { return AnimalManager::Instance->GetAnimalStage("cat"); }
  static Ref<Baby> baby() { return house().GetAnimalObject("cat")->get<Baby>(); }
  static Ref<BabyFoodMachine> machine() { return house().babyFoodMachine; }
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  static glm::vec2 onScreen(glm::vec3 place) { return Camera::main()->worldToScreen(place); }
  void tap(glm::vec2 point) { Hand(game()).tap(point); }
  bool waitFor(const std::function<bool()>& condition, double limit = 60) { return game().runUntil(condition, limit); }
  // Taps the thing in the hatching view until something has come of it.
  bool openUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 40 && !condition(); ++i) {
      if (HatchingUI::IsOpen()) tap(Hand::pointOf(*HatchingUI::Instance->object));
      game().run(0.75);
    }
    return condition() && waitFor([] { return !HatchingUI::IsOpen(); }, 20);
  }

  bool hatchTheEgg() {
    return openUntil([] { return stage() > AnimalManager::Egg; });
  }
  bool collectTheStars() {
    return rewards() == 1 || house().IsMilkMachineUnlocked() || waitFor([] { return rewards() == 1; });
  }
  bool openTheBox() {
    if (house().IsMilkMachineUnlocked()) return true;
    const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
    if (!waitFor([&] { return box->isActive(); }, 20)) return false;
    tap(Hand::pointOf(*box->lockGraphic));
    return openUntil([] { return house().IsMilkMachineUnlocked(); });
  }
  bool feedTheBaby() {
    if (stage() != AnimalManager::Baby || baby()->readyToGrowUp()) return true;
    if (!waitFor([] { return baby()->state == BabyAnimal::State::AskingForFood; })) return false;
    constexpr int kFinger = 3;
    auto at = onScreen(machine()->transform->toWorld({1.3f, 0.9f, 0}));
    Input::fingerDown(kFinger, at);
    game().frame();
    for (int step = 0; step < 120; ++step) {
      const auto bottle = house().foodItems.empty() ? Ref<Food>() : house().foodItems.back();
      const auto goal = baby()->transform->position() + glm::vec3(0, 0.6f, 0);
      at += bottle ? (onScreen(goal) - onScreen(bottle->spriteRenderer->bounds().center())) * 0.3f : glm::vec2(-8, 8);
      Input::fingerMove(kFinger, at);
      game().frame();
    }
    Input::fingerUp(kFinger, at);
    game().frame();
    return baby()->state == BabyAnimal::State::Eating;
  }
  bool waitUntilItHasSlept() {
    return stage() != AnimalManager::Baby || waitFor([] { return baby()->readyToGrowUp(); }, 300);
  }
  bool letItGrow() {
    if (stage() != AnimalManager::Baby) return true;
    tap(onScreen(baby()->skeletonAnimation->bounds().center()));
    return stage() == AnimalManager::Kid;
  }
  bool seeItWalk() {
    const auto kid = house().GetAnimalObject("cat")->get<Kid>();
    return waitFor([&] { return kid->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Moving; }, 60);
  }

  using Step = bool (FirstMinutesTest::*)();
  static constexpr Step steps[] = {&FirstMinutesTest::hatchTheEgg,     &FirstMinutesTest::collectTheStars, &FirstMinutesTest::openTheBox,
                                   &FirstMinutesTest::feedTheBaby,     &FirstMinutesTest::waitUntilItHasSlept, &FirstMinutesTest::letItGrow,
                                   &FirstMinutesTest::seeItWalk};
};

TEST_P(FirstMinutesTest, LeadFromTheEggToAKid) {
  const auto [killedAfter, later] = GetParam();
  begin("House");
  int count = 0;
  for (const auto step : steps) {
    ASSERT_TRUE((this->*step)()) << "step " << count;
    if (count++ != killedAfter) continue;
    game().run(later);
    kill();
    pass(30);
    begin("House");
    // Whatever had not been saved yet is simply done again.
    for (int again = 0; again < count; ++again) ASSERT_TRUE((this->*steps[again])()) << "again, step " << again;
  }
  EXPECT_EQ(AnimalManager::Instance->GetUnlockedAnimals(), std::vector<std::string>{"cat"});
  EXPECT_TRUE(house().IsMilkMachineUnlocked());
  // Three stars for the egg paid for the box; three came with the kid.
  const auto money = [](const char* key) { return CurrencyManager::Instance->GetCurrencyAmount(key); };
  waitFor([] { return house().collectibleRewards.empty(); }, 60);
  EXPECT_LE(money("reward"), 1);
  const int bottles = machine()->GetActiveBottleCount() + static_cast<int>(house().foodItems.size());
  EXPECT_EQ(bottles, killedAfter < 3 ? 2 : 1);  // a baby that had drunk is hungry again in time
}

INSTANTIATE_TEST_SUITE_P(Killed, FirstMinutesTest,
                         testing::Values(std::pair(-1, 0.0f), std::pair(0, 0.1f), std::pair(0, 3.0f), std::pair(1, 0.0f), std::pair(2, 0.1f), std::pair(3, 1.0f),
                                         std::pair(4, 0.0f), std::pair(5, 0.5f)));
