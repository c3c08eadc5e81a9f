#include <cmath>

#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics3D.h"
#include "framework/SavedData.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/HoldObjectController.h"
#include "game/furniture/NurseryBed.h"
#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"
#include "game/progression/Egg.h"

// The creatures of the house: where they come from, and their objects.
namespace nibbets {

// Not the first one on the first run: its egg is about to be handed out. Later the house is never without it; when its
// record is damaged, it begins again.
void HouseController::LoadAnimals() {
  for (auto& row : AnimalManager::Instance->data->animalDict) {
    if (row.Key == FirstAnimalKey && IsFirstTimePlaying()) continue;
    const auto stage = AnimalManager::Instance->GetAnimalStage(row.Key);
    if (stage != AnimalManager::Locked) OnLoadAnimal(row.Key, stage);
  }
  const auto& first = FirstAnimalKey;
  if (!IsFirstTimePlaying() && SavedData::HasKey(std::string(AnimalManager::AnimalPrefix) + first) && AnimalManager::Instance->IsAnimalLocked(first))
    AnimalManager::Instance->UnlockAnimal(first, AnimalManager::Egg);
}

// Eggs and babies are placed by the nursery.
void HouseController::OnLoadAnimalHouse(const std::string& animalKey, AnimalStage stage) {
  if (stage == AnimalManager::Kid || stage == AnimalManager::Adult) PlaceSaved(animalKey, stage);
  OnSpawnAnimal(animalKey, stage);
}

// A new creature writes its own needs over the saved ones, so these are taken before.
void HouseController::PlaceSaved(const std::string& animalKey, AnimalStage stage) {
  const auto record = HouseManager::Instance->GetAnimalHouseData(animalKey);
  const auto needs = record && record->savedNeeds ? *record->savedNeeds : std::vector<AnimalNeedKVP>();
  const auto place = record ? glm::vec3(record->position.x, GetFloorYFromZ(record->position.y), record->position.y) : *defaultAnimalSpawnPos;
  const auto animal = stage == AnimalManager::Kid ? SpawnKid(animalKey, place) : SpawnAdult(animalKey, place);
  if (const auto grown = animal ? animal->object->get<GrownAnimal>() : Ref<GrownAnimal>())
    for (auto& need : needs) grown->SetNeedValue(need.need, need.value);
}

// ---- Their objects

Ref<SceneObject> HouseController::GetAnimalObject(const std::string& animalKey) const {
  const auto found = animalList.find(animalKey);
  return found == animalList.end() ? Ref<SceneObject>() : found->second;
}

void HouseController::ChangeAnimalObject(const std::string& animalKey, Ref<SceneObject> animalObject, bool destroyExisting) {
  const auto existing = GetAnimalObject(animalKey);
  if (existing && destroyExisting) {
    if (existing->get<BabyAnimal>() && nurseryBed)
      if (auto* slot = nurseryBed->GetBedSlotByAnimal(animalKey)) nurseryBed->NullSlot(*slot);
    destroy(existing);
  }
  animalList[animalKey] = animalObject;
}

Ref<Animal> HouseController::Place(Ref<SceneObject> animalTemplate, const std::string& animalKey, const char* suffix, glm::vec3 pos) {
  const auto made = instantiate(animalTemplate, glm::vec3(0), glm::quat(1, 0, 0, 0));
  if (!made) return {};
  ChangeAnimalObject(animalKey, made, true);
  made->name = animalKey + suffix;
  made->transform->setPosition(pos);
  return made->get<Animal>();
}

Ref<Animal> HouseController::SpawnEgg(const std::string& animalKey, glm::vec3 pos) {
  const auto egg = Place(eggTemplate, animalKey, "_EGG", pos);
  if (egg) egg->Init(animalKey);
  return egg;
}

Ref<Animal> HouseController::SpawnBaby(const std::string& animalKey, glm::vec3 pos) {
  const auto baby = Place(babyTemplate, animalKey, "_BABY", pos);
  if (baby) baby->Init(animalKey);
  return baby;
}

Ref<Animal> HouseController::SpawnKid(const std::string& animalKey, glm::vec3 pos) {
  const auto kid = Place(kidTemplate, animalKey, "_KID", pos);
  if (!kid) return kid;
  if (const auto agent = kid->object->get<NavAgent>()) agent->setPriority((*priority)++);
  kid->Init(animalKey);
  return kid;
}

Ref<Animal> HouseController::SpawnAdult(const std::string& animalKey, glm::vec3 pos) {
  const auto adult = Place(adultTemplate, animalKey, "_ADULT", pos);
  if (!adult) return adult;
  if (const auto agent = adult->object->get<NavAgent>()) {
    agent->setEnabled(false);
    agent->setPriority((*priority)++);
  }
  if (const auto paws = adult->object->get<HoldObjectController>()) paws->Init(animalKey);
  adult->Init(animalKey);
  HouseManager::Instance->AddAnimalHouseData(animalKey);
  return adult;
}

Ref<Animal> HouseController::SpawnAnimal(const std::string& name, AnimalStage stage, glm::vec3 pos) {
  switch (stage) {
    case AnimalManager::Egg:
    case AnimalManager::Baby:
      return nurseryBed ? nurseryBed->AddToSlotSpawnDebug(name, true) : Ref<Animal>();
    case AnimalManager::Kid:
      return SpawnKid(name, pos);
    case AnimalManager::Adult:
      return SpawnAdult(name, pos);
    default:
      return {};
  }
}

// ---- Throwing things about

glm::vec3 HouseController::GetRandomPosFromPoint(glm::vec3 rewardPos) {
  const float x = rewardPos.x + Random::range(-5.0f, 5.0f);
  const float z = rewardPos.z + Random::range(-3.0f, 3.0f);
  return {x, GetFloorYFromZStatic(z) + 1, z};
}

glm::vec3 HouseController::CalculateVelocityTowardsPoint(glm::vec3 start, glm::vec3 target) {
  const float pull = glm::length(Physics3D::gravity()) + 0.5f;
  const float top = std::max(target.y + 0.8f, start.y) + 2;
  const float time = std::sqrt(2 * top / pull) + std::sqrt(2 * (top - (target.y - start.y)) / pull);
  const float reach = (1 + time * time / 4) / time;
  return {(target.x - start.x) * reach, std::sqrt(2 * pull * top), (target.z - start.z) * reach};
}

}  // namespace nibbets
