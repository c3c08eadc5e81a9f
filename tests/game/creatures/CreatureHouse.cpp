/*
 * Brings a creature into the house at a given stage. The stage is recorded in the `AnimalManager`
 * first, then the house spawns the object, which is handed back as the class that belongs to that
 * stage.
 */
#include "tests/game/creatures/CreatureHouse.h"

#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"

namespace nibbets {

Ref<Baby> CreatureHouse::baby(const std::string& key, glm::vec3 place) {
  creatures().FakeUnlockAnimal(key, Stage::Baby);
  return house().SpawnBaby(key, place).as<Baby>();
}

Ref<Kid> CreatureHouse::kid(const std::string& key, glm::vec3 place) {
  creatures().FakeUnlockAnimal(key, Stage::Kid);
  return house().SpawnKid(key, place).as<Kid>();
}

Ref<Adult> CreatureHouse::adult(const std::string& key, glm::vec3 place) {
  creatures().FakeUnlockAnimal(key, Stage::Adult);
  return house().SpawnAdult(key, place).as<Adult>();
}

}  // namespace nibbets
