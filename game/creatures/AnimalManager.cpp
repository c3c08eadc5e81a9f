/*
 * Keeps the growth stage of each creature in the saved data and, beside it, a list of the unlocked
 * keys. `LoadAnimals` rebuilds that list from the saved stages; afterwards `UnlockAnimal` adds to
 * it and `SetAnimalStage` removes from it. Both save before they fire their event, so listeners
 * already read the new stage.
 */
#include "game/creatures/AnimalManager.h"

#include <algorithm>

#include "framework/SavedData.h"

namespace nibbets {
namespace {
std::string StageKey(const std::string& animalKey) { return "Unlocked_Animal_" + animalKey; }
}  // namespace

void AnimalManager::describe(Type<AnimalManager>& type) { type.field("data", &AnimalManager::data).order(Hook::Created, -100); }

void AnimalManager::onCreated() {
  // A second manager stops here, without loading or announcing anything.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  LoadAnimals();
  OnAnimalManagerLoad();
}

void AnimalManager::LoadAnimals() {
  if (!data) return;
  for (auto& row : data->animalDict)
    if (GetAnimalStage(row.Key) != Locked) unlockedAnimals.push_back(row.Key);
}

// Unlocking a creature again overwrites its stage and fires the event, but adds no second entry to
// the list.
void AnimalManager::UnlockAnimal(const std::string& animalKey, AnimalStage stage) {
  Save(animalKey, stage);
  if (IsAnimalLocked(animalKey)) unlockedAnimals.push_back(animalKey);
  OnUnlockAnimal(animalKey);
}

// The present stage again is no change and fires nothing. Adding a key to the list is left to
// `UnlockAnimal`.
void AnimalManager::SetAnimalStage(const std::string& animalKey, AnimalStage stage) {
  if (stage == GetAnimalStage(animalKey)) return;
  if (stage == Locked) std::erase(unlockedAnimals, animalKey);
  Save(animalKey, stage);
  OnAnimalStateChanged(animalKey, stage);
}

void AnimalManager::Save(const std::string& animalKey, AnimalStage stage) { SavedData::SetInt(StageKey(animalKey), stage); }

AnimalManager::AnimalStage AnimalManager::GetAnimalStage(const std::string& animalKey) const {
  return static_cast<AnimalStage>(SavedData::GetInt(StageKey(animalKey), Locked));
}

std::vector<std::string> AnimalManager::GetAllAnimalsOfStage(AnimalStage stage) const {
  std::vector<std::string> animals;
  if (!data) return animals;
  for (auto& row : data->animalDict)
    if (GetAnimalStage(row.Key) == stage) animals.push_back(row.Key);
  return animals;
}

int AnimalManager::AnimalCountOfStage(AnimalStage stage) const {
  // Locked creatures are not in the list, so they are the rest of the table: 10 rows with 3
  // unlocked give 7.
  if (stage == Locked) return data ? static_cast<int>(data->animalDict.size()) - GetUnlockedAnimalCount() : 0;
  return static_cast<int>(std::count_if(unlockedAnimals.begin(), unlockedAnimals.end(), [&](auto& key) { return GetAnimalStage(key) == stage; }));
}

bool AnimalManager::IsAnimalLocked(const std::string& animalKey) const {
  return std::find(unlockedAnimals.begin(), unlockedAnimals.end(), animalKey) == unlockedAnimals.end();
}

const char* AnimalManager::StageName(AnimalStage stage) {
  static const char* const names[] = {"Locked", "Egg", "Baby", "Kid", "Adult"};
  return names[stage];
}

}  // namespace nibbets
