#pragma once

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "game/creatures/Baby.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/things/ItemManager.h"
#include "tests/game/backbone/PlayingTest.h"

namespace nibbets {

// A finger that pulls bottles out of the milk machine and carries them about.
template <class House>
class WithMilkHand : public House {
 protected:
  static HouseCreatures& house() { return *HouseCreatures::Instance; }
  static BabyFoodMachine& machine() { return *house().babyFoodMachine; }
  static glm::vec2 onScreen(glm::vec3 place) { return Camera::main()->worldToScreen(place); }
  static glm::vec2 shelf() { return onScreen(machine().transform->toWorld({1.3f, 0.9f, 0})); }

  // Pulls a bottle to the place `to` and holds it there until `letGo`. The place on the screen is found anew in each step, since
  // the house scrolls meanwhile.
  Ref<Food> pull(glm::vec3 to) { return pull(shelf(), to); }
  Ref<Food> pull(glm::vec2 from, glm::vec3 to) {
    Input::fingerDown(kFinger, at = from);
    this->frame();
    const auto before = HouseCollectables::Instance->foodItems.size();
    for (int step = 0; step < 5; ++step) moveTo(at + glm::vec2(-8, 8));
    if (HouseCollectables::Instance->foodItems.size() == before) return {};
    const auto food = HouseCollectables::Instance->foodItems.back();
    for (int step = 0; step < 80; ++step) {
      const auto way = onScreen(to) - onScreen(food->spriteRenderer->bounds().center());
      moveTo(at + way * 0.3f);
    }
    return food;
  }
  // Lets go at the end of a quick swipe. One of 0 seconds lies within one picture.
  void fling(glm::vec2 to, double seconds, double pictures) {
    const auto from = at;
    for (double passed = 0; passed < seconds; passed += 1 / pictures) {
      Input::fingerMove(kFinger, glm::mix(from, to, static_cast<float>(passed / seconds)));
      this->frame(1 / pictures);
    }
    at = to;
    letGo();
  }
  void letGo() {
    Input::fingerUp(kFinger, at);
    this->frame();
  }

 private:
  void moveTo(glm::vec2 place) {
    Input::fingerMove(kFinger, at = place);
    this->frame();
  }
  static constexpr std::int64_t kFinger = 5;
  glm::vec2 at{0};
};

using MilkHand = WithMilkHand<PlayingTest>;

}  // namespace nibbets
