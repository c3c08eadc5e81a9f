#pragma once

#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"
#include "tests/game/furniture/MilkHand.h"

namespace nibbets {

// The real house with its milk machine out of the box.
class MilkHouse : public WithMilkHand<CreatureHouse> {
 protected:
  MilkHouse() {
    putMilkMachine();
    SavedData::SetString(machine().savedataUnlockKey(), "1");
    destroy(Ref<SceneObject>(machine().GetItemBox()->object));
    frame();
  }
  void leave() { changeTo("_StartScene"); }
  void comeBack() { changeTo("House"); }
  void fill(int bottles) {
    for (int i = 0; i < bottles; ++i) machine().GiveReward();
  }
  // The bottles that stand in the machine, and below them those that the next start would find.
  static int bottles() { return machine().GetActiveBottleCount(); }
  static int savedBottles() { return SavedData::GetInt(BabyFoodMachine::KEY_SAVEDATA_BOTTLES); }
  static std::size_t savedFood() { return HouseRecords::ReadCollectables(SavedData::GetString(HouseManager::collectableString)).size(); }
  static float heightAboveFloor(const Ref<Food>& food) {
    const auto place = food->transform->position();
    return place.y - HouseFloor::GetFloorYFromZStatic(place.z);
  }
};

}  // namespace nibbets
