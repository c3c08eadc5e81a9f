/*
 * Holds the records of the house's creatures and floor things in memory and writes them to
 * `SavedData` as two texts. The object that claims `Instance` reads both texts once; after that,
 * creatures refresh their records through `Remember`, while things add and remove theirs. A pause
 * first brings the records up to date from the live house and then writes them. When no house is
 * loaded, the creature records are written with their last known values, and the text of the floor
 * things stays as it was.
 */
#include "game/house/HouseManager.h"

#include <algorithm>

#include "framework/Lists.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/creatures/BabyAnimal.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CollectibleReward.h"

namespace nibbets {

void HouseManager::onCreated() {
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  animalsData = HouseRecords::ReadAnimals(SavedData::GetString(AnimalString));
  collectablesData = HouseRecords::ReadCollectables(SavedData::GetString(collectableString));
}

// The engine also calls `onPaused(true)` when the game ends, so the house is saved then, too.
void HouseManager::onPaused(bool paused) {
  // Another manager that did not claim `Instance` has read no records, so saving from it would
  // replace the saved creatures with an empty list.
  if (!paused || Instance.get() != this) return;
  SaveCollectableItems();
  RememberWalkers();
  SaveAnimalsData();
  SavedData::Save();
}

// ---- Creatures

std::shared_ptr<AnimalHouseData> HouseManager::GetAnimalHouseData(const std::string& animalKey) const {
  for (auto& [key, data] : animalsData)
    if (key == animalKey) return data;
  return nullptr;
}

void HouseManager::Remember(const std::string& animalKey, glm::vec3 position, const AnimalNeeds& needs) {
  auto data = GetAnimalHouseData(animalKey);
  // The list and `data` share one record, so the lines below also change what the list holds.
  if (!data) data = animalsData.emplace_back(animalKey, std::make_shared<AnimalHouseData>()).second;
  // Keeps x and z, so the record's `y` is the depth: a creature at (3, 1, -2) is stored as (3,
  // -2). The height is left out, because `HouseCreatures::PlaceSaved` works it out again from the
  // depth.
  data->position = {position.x, position.z};
  data->savedNeeds = needs;
}

// Without a live object, or while the creature is still an egg or a baby, nothing is written and
// an earlier record stays.
void HouseManager::AddAnimalHouseData(const std::string& animalKey) {
  const auto object = HouseCreatures::Instance ? HouseCreatures::Instance->GetAnimalObject(animalKey) : Ref<SceneObject>();
  if (const auto animal = object ? object->get<GrownAnimal>() : Ref<GrownAnimal>())
    Remember(animalKey, animal->transform->position(), animal->animalParams.needs);
}

void HouseManager::AddBabyAnimalHouseData(const std::string& animalKey) {
  const auto object = HouseCreatures::Instance ? HouseCreatures::Instance->GetAnimalObject(animalKey) : Ref<SceneObject>();
  if (const auto baby = object ? object->get<BabyAnimal>() : Ref<BabyAnimal>())
    Remember(animalKey, baby->transform->position(), baby->animalParams.needs);
}

void HouseManager::onStarted() {
  if (SceneTransitionManager::Instance) SceneTransitionManager::Instance->OnSceneBlackOut.add(this, &HouseManager::OnSceneCovered);
}

// Creatures save their own place when they begin or end an activity, but may have walked far since then.
void HouseManager::RememberWalkers() {
  if (!HouseCreatures::Instance) return;
  for (auto& [key, object] : HouseCreatures::Instance->animalList)
    if (object && object->get<GrownAnimal>()) AddAnimalHouseData(key);
}

void HouseManager::SaveAnimalsData() { SavedData::SetString(AnimalString, HouseRecords::Write(animalsData)); }

// ---- Things on the floor

void HouseManager::AddCollectable(Ref<ICollectable> collectable) { AddOnce(collectablesData, collectable->GetData()); }

void HouseManager::RemoveCollectable(Ref<ICollectable> collectable, bool tryUpdate) {
  // The record goes first, so it is also gone when no house is loaded. The house then drops the
  // thing from its own lists before `UpdateCollectablesData` runs.
  std::erase(collectablesData, collectable->GetData());
  if (!HouseCollectables::Instance) return;
  auto& house = *HouseCollectables::Instance;
  if (auto* reward = dynamic_cast<CollectibleReward*>(collectable.get())) house.DeleteCollectable(reward);
  if (auto* food = dynamic_cast<Food*>(collectable.get())) std::erase(house.foodItems, Ref<Food>(food));
  if (tryUpdate) house.UpdateCollectablesData();
  house.CheckForIntroCurrency();
}

void HouseManager::SaveCollectableItems() {
  if (!HouseCollectables::Instance) return;
  HouseCollectables::Instance->UpdateCollectablesData();
  SavedData::SetString(collectableString, HouseRecords::Write(collectablesData));
}

}  // namespace nibbets
