#pragma once

#include "framework/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/Adult.h"
#include "game/creatures/AnimalManager.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/furniture/BabyFoodMachine.h"
#include "game/house/HouseController.h"
#include "game/house/ItemManager.h"
#include "tests/game/backbone/PlayingTest.h"

namespace nibbets {

// The real house with creatures in it.
class CreatureHouse : public PlayingTest {
 protected:
  using Stage = AnimalManager::AnimalStage;
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  CreatureHouse() { play("House"); }
  static AnimalManager& creatures() { return *AnimalManager::Instance; }
  static HouseController& house() { return *HouseController::Instance; }

  Ref<Baby> baby(const std::string& key, glm::vec3 place = {0, 0, 0}) {
    creatures().FakeUnlockAnimal(key, Stage::Baby);
    return house().SpawnBaby(key, place).as<Baby>();
  }
  Ref<Kid> kid(const std::string& key, glm::vec3 place = {0, 0, 0}) {
    creatures().FakeUnlockAnimal(key, Stage::Kid);
    return house().SpawnKid(key, place).as<Kid>();
  }
  Ref<Adult> adult(const std::string& key, glm::vec3 place = {0, 0, 0}) {
    creatures().FakeUnlockAnimal(key, Stage::Adult);
    return house().SpawnAdult(key, place).as<Adult>();
  }
  void putMilkMachine() { ItemManager::Instance->GetItem(GlobalConstants::MILK_MACHINE_TAG)->object->setActive(true); }
  static int cycles(const std::string& key) { return SavedData::GetInt("Growth_Cycle_" + key); }
};

}  // namespace nibbets
