#include "engine/navigation/NavAgent.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/NurseryBed.h"
#include "game/house/CollectibleReward.h"
#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"

// How creatures come into the house, and what they may do there.
namespace nibbets {

Ref<SceneObject> HouseController::GetAnimalObject(const std::string& animalKey) const {
  const auto found = animalList.find(animalKey);
  return found == animalList.end() ? Ref<SceneObject>() : found->second;
}

Ref<Animal> HouseController::Spawn(Ref<SceneObject> original, const std::string& animalKey, const char* suffix, glm::vec3 pos) {
  if (!original) {
    Log::error("HouseController - There is no template for " + animalKey + suffix);
    return {};
  }
  if (const auto existing = GetAnimalObject(animalKey)) {
    if (nurseryBed) nurseryBed->Leave(animalKey);
    destroy(existing);
  }
  const auto spawned = animalList[animalKey] = instantiate(original);
  spawned->name = animalKey + suffix;
  spawned->transform->setPosition(pos);
  return spawned->get<Animal>();
}

Ref<Animal> HouseController::SpawnEgg(const std::string& animalKey, glm::vec3 pos) {
  const auto egg = Spawn(eggTemplate, animalKey, "_EGG", pos);
  if (egg) egg->Init(animalKey);
  return egg;
}

Ref<Animal> HouseController::SpawnBaby(const std::string& animalKey, glm::vec3 pos) {
  const auto baby = Spawn(babyTemplate, animalKey, "_BABY", pos);
  if (baby) baby->Init(animalKey);
  return baby;
}

Ref<Animal> HouseController::SpawnKid(const std::string& animalKey, glm::vec3 pos) {
  const auto kid = Spawn(kidTemplate, animalKey, "_KID", pos);
  if (kid) kid->Init(animalKey);
  return kid;
}

Ref<Animal> HouseController::SpawnAdult(const std::string& animalKey, glm::vec3 pos) {
  const auto adult = Spawn(adultTemplate, animalKey, "_ADULT", pos);
  if (!adult) return {};
  if (const auto agent = adult->object->get<NavAgent>()) agent->setEnabled(false);
  adult->Init(animalKey);
  if (HouseManager::Instance) HouseManager::Instance->AddAnimalHouseData(animalKey);
  return adult;
}

bool HouseController::IsMilkMachineUnlocked() const { return babyFoodMachine && babyFoodMachine->object->isActiveInHierarchy(); }

bool HouseController::CheckHouseAreaAccessibility(Ref<GrownAnimal>, glm::vec3 target) const {
  if (!houseActiveConfiner || !houseActiveConfiner->confiner) return true;
  const auto area = houseActiveConfiner->confiner->bounds();
  return target.x > area.lower.x + 1 && target.x < area.upper.x - 1;
}

Ref<CollectibleReward> HouseController::SpawnCollectableReward(glm::vec3 pos, const std::string& currencyName, int amount, bool startInvisible,
                                                               glm::vec3 dropForce, bool showHintIfNotPickedUp, const std::string& id, bool expires,
                                                               bool dropAnimated) {
  const auto reward = SceneObject::create("Reward")->add<CollectibleReward>();
  reward->transform->setPosition(pos);
  reward->Init(currencyName, amount, startInvisible, dropForce, showHintIfNotPickedUp, id, expires, dropAnimated);
  if (HouseManager::Instance) HouseManager::Instance->collectablesData.push_back(reward->GetData());
  return reward;
}

}  // namespace nibbets
