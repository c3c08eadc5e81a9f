/*
 * Gives the creature tests a loaded house, short ways to its managers and helpers that spawn
 * creatures. The three creature classes are only declared here, so a test includes the header of
 * the one it uses.
 */
#pragma once

#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/AnimalStates.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/house/HouseCreatures.h"
#include "game/house/things/ItemManager.h"
#include "tests/game/backbone/PlayingTest.h"

namespace nibbets {

class Adult;
class Baby;
class Kid;

// The real house with creatures in it.
class CreatureHouse : public PlayingTest {
 protected:
  using Stage = AnimalManager::AnimalStage;
  using Body = AnimalStates::ANIMAL_BODY_STATE;
  CreatureHouse() { play("House"); }
  static AnimalManager& creatures() { return *AnimalManager::Instance; }
  static HouseCreatures& house() { return *HouseCreatures::Instance; }

  Ref<Baby> baby(const std::string& key, glm::vec3 place = {0, 0, 0});
  Ref<Kid> kid(const std::string& key, glm::vec3 place = {0, 0, 0});
  Ref<Adult> adult(const std::string& key, glm::vec3 place = {0, 0, 0});
  void putMilkMachine() { ItemManager::Instance->GetItem(GlobalConstants::MILK_MACHINE_TAG)->object->setActive(true); }
  // Reads the saved count rather than the creature, so it also works after the baby has been
  // replaced or the scene has changed.
  static int cycles(const std::string& key) { return SavedData::GetInt("Growth_Cycle_" + key); }
};

}  // namespace nibbets
