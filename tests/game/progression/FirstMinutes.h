#pragma once

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/testkit/Hand.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/Baby.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemBox.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "tests/game/house/Sittings.h"

namespace nibbets {

// What new players do with one finger in their first minutes: from the egg to a kid that walks about. A step that has been done
// before returns at once.
class FirstMinutes : public Sittings {
 protected:
  using Stage = AnimalManager::AnimalStage;
  FirstMinutes() { isFirst = false; }

  static HouseController& house() { return *HouseController::Instance; }
  static Stage stage() { return AnimalManager::Instance->GetAnimalStage("cat"); }
  static Ref<Baby> baby() {
    const auto cat = house().GetAnimalObject("cat");
    return cat ? cat->get<Baby>() : Ref<Baby>();
  }
  static Ref<BabyFoodMachine> machine() { return house().babyFoodMachine; }
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  static glm::vec2 onScreen(glm::vec3 place) { return Camera::main()->worldToScreen(place); }

  void tap(glm::vec2 point) { Hand(game()).tap(point); }
  bool waitFor(const std::function<bool()>& condition, double limit = 60) { return game().runUntil(condition, limit); }
  // Scrolls the house until the place is well within the screen, or the house ends.
  void lookAt(glm::vec3 place) {
    const glm::vec2 wall = Screen::size() * glm::vec2(0.5f, 0.7f);
    for (int i = 0; i < 8; ++i) {
      const float away = onScreen(place).x - wall.x, reach = wall.x * 0.7f;
      if (std::abs(away) < reach) return;
      Hand(game()).drag(wall, wall - glm::vec2(std::clamp(away, -reach, reach), 0), 0.4);
      game().run(0.2);
    }
  }

  // Taps the egg or box in the hatching view until `condition` holds and the view has closed.
  bool openUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 60 && !(condition() && !HatchingUI::IsOpen()); ++i) {
      if (HatchingUI::IsOpen()) tap(Hand::pointOf(*HatchingUI::Instance->object));
      game().run(0.75);
    }
    return condition() && !HatchingUI::IsOpen();
  }
  bool hatchTheEgg() {
    return openUntil([] { return stage() > AnimalManager::Egg; });
  }
  bool collectTheStars() {
    return house().IsMilkMachineUnlocked() || waitFor([] { return rewards() >= 1; });
  }
  bool openTheBox() {
    if (house().IsMilkMachineUnlocked()) return true;
    const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
    if (!waitFor([&] { return box->isActive(); }, 20)) return false;
    lookAt(box->transform->position());
    tap(Hand::pointOf(*box->lockGraphic));
    return openUntil([] { return house().IsMilkMachineUnlocked(); });
  }

  // Pulls a bottle out of the machine, or takes one off the floor, and carries it straight to where the baby was at the start,
  // as the hand hint shows it. The house may scroll meanwhile.
  void bringMilk() {
    const auto bottle = machine()->GetActiveBottleCount() || house().foodItems.empty() ? machine()->transform->toWorld({1.3f, 0.9f, 0})
                                                                                       : house().foodItems.back()->spriteRenderer->bounds().center();
    const auto mouth = baby()->transform->position() + glm::vec3(0, 0.6f, 0);
    lookAt((bottle + mouth) / 2.0f);
    Hand(game()).drag(onScreen(bottle), onScreen(mouth), 1);
  }
  static bool hasEaten() { return SavedData::GetInt("Growth_Meal_cat") > 0; }
  bool feedTheBaby() {
    if (stage() != AnimalManager::Baby || baby()->readyToGrowUp() || hasEaten()) return true;
    if (!waitFor([] { return baby()->state == BabyAnimal::State::AskingForFood; })) return false;
    bringMilk();
    return baby()->state == BabyAnimal::State::Eating;
  }
  bool waitUntilItHasSlept() {
    return stage() != AnimalManager::Baby || waitFor([] { return baby()->readyToGrowUp(); }, 300);
  }
  bool letItGrow() {
    if (stage() != AnimalManager::Baby) return true;
    game().run(0.5);  // the house may only just have appeared
    lookAt(baby()->transform->position());
    tap(onScreen(baby()->skeletonAnimation->bounds().center()));
    return stage() == AnimalManager::Kid;
  }
  bool seeItWalk();

  using Step = bool (FirstMinutes::*)();
  static constexpr Step steps[] = {&FirstMinutes::hatchTheEgg, &FirstMinutes::collectTheStars,     &FirstMinutes::openTheBox,
                                   &FirstMinutes::feedTheBaby, &FirstMinutes::waitUntilItHasSlept, &FirstMinutes::letItGrow,
                                   &FirstMinutes::seeItWalk};
  void playAllSteps() {
    int count = 0;
    for (const auto step : steps) {
      ASSERT_TRUE((this->*step)()) << "step " << count;
      ++count;
    }
  }
};

}  // namespace nibbets
