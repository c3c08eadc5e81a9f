#include "game/house/HouseManager.h"

#include "game/creatures/BabyAnimal.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseController.h"

namespace nibbets {
namespace {
template <class T>
Ref<T> Creature(const std::string& animalKey) {
  const auto object = HouseController::Instance ? HouseController::Instance->GetAnimalObject(animalKey) : Ref<SceneObject>();
  return object ? object->get<T>() : Ref<T>();
}
}  // namespace

void HouseManager::AddAnimalHouseData(const std::string& animalKey) {
  if (const auto animal = Creature<GrownAnimal>(animalKey)) Remember(animalKey, animal->transform->position(), animal->animalParams.needs);
}

void HouseManager::AddBabyAnimalHouseData(const std::string& animalKey) {
  if (const auto animal = Creature<BabyAnimal>(animalKey)) Remember(animalKey, animal->transform->position(), animal->animalParams.needs);
}

void HouseManager::Remember(const std::string& animalKey, glm::vec3 position, const AnimalNeeds& needs) {
  auto& record = animalsData[animalKey];
  if (!record) record = std::make_shared<AnimalHouseData>();
  record->position = {position.x, position.z};
  record->savedNeeds = needs;
}

std::shared_ptr<AnimalHouseData> HouseManager::GetAnimalHouseData(const std::string& animalKey) const {
  const auto found = animalsData.find(animalKey);
  return found == animalsData.end() ? nullptr : found->second;
}

void HouseManager::RemoveCollectable(Ref<ICollectable> collectable, bool) { std::erase(collectablesData, collectable->GetData()); }

}  // namespace nibbets
