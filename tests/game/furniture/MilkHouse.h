#pragma once

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/Food.h"
#include "game/furniture/QPMManager.h"
#include "game/house/HouseManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"

namespace nibbets {

// The real house with its milk machine out of the box, and a finger that pulls bottles out of it.
class MilkHouse : public CreatureHouse {
 protected:
  MilkHouse() {
    putMilkMachine();
    machine = house().babyFoodMachine;
    SavedData::SetString(machine->savedataUnlockKey(), "1");
    destroy(Ref<SceneObject>(machine->GetItemBox()->object));
    frame();
  }
  void leave() { changeTo("_StartScene"); }
  void comeBack() {
    changeTo("House");
    machine = house().babyFoodMachine;
  }
  void fill(int bottles) {
    for (int i = 0; i < bottles; ++i) machine->GiveReward();
  }
  // Bottles in the machine, and what the next start would find.
  int bottles() const { return machine->GetActiveBottleCount(); }
  static int savedBottles() { return SavedData::GetInt(BabyFoodMachine::KEY_SAVEDATA_BOTTLES); }
  static std::size_t savedFood() { return HouseRecords::ReadCollectables(SavedData::GetString(HouseManager::collectableString)).size(); }

  static glm::vec2 onScreen(glm::vec3 place) { return Camera::main()->worldToScreen(place); }
  glm::vec2 shelf() const { return onScreen(machine->transform->position() + glm::vec3(1.3f, 0.9f, 0)); }

  // Holds a bottle there until it is let go. The house moves along below the finger.
  Ref<Food> pull(glm::vec3 to) {
    Input::fingerDown(kFinger, at = shelf());
    frame();
    const auto before = house().foodItems.size();
    for (int step = 0; step < 5; ++step) moveTo(at + glm::vec2(-8, 8));
    if (house().foodItems.size() == before) return {};
    const auto food = house().foodItems.back();
    for (int step = 0; step < 80; ++step) {
      const auto way = onScreen(to) - onScreen(food->spriteRenderer->bounds().center());
      moveTo(at + way * 0.3f);
    }
    return food;
  }
  void letGo() {
    Input::fingerUp(kFinger, at);
    frame();
  }
  static float heightAboveFloor(const Ref<Food>& food) {
    const auto place = food->transform->position();
    return place.y - HouseController::GetFloorYFromZStatic(place.z);
  }

  Ref<BabyFoodMachine> machine;

 private:
  void moveTo(glm::vec2 place) {
    Input::fingerMove(kFinger, at = place);
    frame();
  }
  static constexpr std::int64_t kFinger = 5;
  glm::vec2 at{0};
};

}  // namespace nibbets
