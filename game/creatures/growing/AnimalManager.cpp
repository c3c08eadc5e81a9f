/*
 * Keeps the player's creatures in two places: a saved stage and number for each, and the list
 * `unlockedAnimals` in memory. `onCreated` rebuilds the list from the saved stages of the
 * creatures in the table, and the unlocking methods extend it later. A creature's stage is read
 * from the saved data at each question, while `IsAnimalLocked` looks only at the list, so code
 * that changes one must think of the other. Other code hears of changes through static events,
 * raised once the new stage is saved.
 */
#include "game/creatures/growing/AnimalManager.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/backbone/saving/SavedDataHelper.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Baby.h"
#include "game/creatures/BabyAnimal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

void AnimalManager::describe(Type<AnimalManager>& type) {
  // Must be created before the components that use `AnimalManager::Instance`.
  type.field("data", &AnimalManager::data).order(Hook::Created, -100);
}

void AnimalManager::onCreated() {
  // A manager that fails to claim `Instance` stops here, so it neither loads creatures nor raises
  // the events. `LoadAnimals` must run before the last event, whose listeners may already ask for
  // the list.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  LoadAnimals();
  OnAnimalManagerLoad();
}

void AnimalManager::LoadAnimals() {
  unlockedAnimals.clear();
  if (!data) return;
  for (auto& row : data->animalDict) {
    const auto stage = GetAnimalStage(row.Key);
    if (stage == Locked) continue;
    // A saved number of 0 means that none was given yet. The creature is not in the list at this
    // point, hence the + 1: with 4 creatures listed before it, it becomes number 5.
    if (SavedData::ReadInt(AnimalNumberPrefix + row.Key + AnimalNumberSuffix) == 0) SetAnimalNumber(row.Key, GetUnlockedAnimalCount() + 1);
    unlockedAnimals.push_back(row.Key);
    OnLoadAnimal(row.Key, stage);
  }
}

// ---- Stages

void AnimalManager::UnlockAnimal(const std::string& animalKey, AnimalStage stage) {
  // The player's first creature is always the same one, so it is unlocked before any other.
  if (animalKey != HouseCreatures::FirstAnimalKey && IsAnimalLocked(HouseCreatures::FirstAnimalKey))
    UnlockAnimal(HouseCreatures::FirstAnimalKey, Egg);
  // The inner call above ends after one step, because there the key is the first creature's own.
  // For a creature already in the list, the stage is overwritten and the event raised again, but
  // its number stays.
  SaveStage(animalKey, stage);
  if (IsAnimalLocked(animalKey)) Append(animalKey);
  OnUnlockAnimal(animalKey);
}

// Unlike `UnlockAnimal`, this does not bring in the first creature beforehand, and it raises
// `OnAnimalStateChanged` instead of `OnUnlockAnimal`.
void AnimalManager::FakeUnlockAnimal(const std::string& animalKey, AnimalStage stage) {
  if (IsAnimalLocked(animalKey)) Append(animalKey);
  SaveStage(animalKey, stage);
  OnAnimalStateChanged(animalKey, stage);
}

void AnimalManager::Append(const std::string& animalKey) {
  SetAnimalNumber(animalKey, GetUnlockedAnimalCount() + 1);
  unlockedAnimals.push_back(animalKey);
}

// Touches only the list: no stage or number is saved and no event is raised. A key already listed
// is not added twice.
void AnimalManager::AddAnimalToUnlockedList(const std::string& animalKey) {
  if (IsAnimalLocked(animalKey)) unlockedAnimals.push_back(animalKey);
}

void AnimalManager::SetAnimalStage(const std::string& animalKey, AnimalStage stage) {
  // Listeners hear only of real changes. Leaving `Locked` this way does not put the creature into
  // the list, but going back to `Locked` takes it out before the event; its saved number remains.
  if (stage == GetAnimalStage(animalKey)) return;
  if (stage == Locked) std::erase(unlockedAnimals, animalKey);
  SaveStage(animalKey, stage);
  OnAnimalStateChanged(animalKey, stage);
}

void AnimalManager::SaveStage(const std::string& animalKey, AnimalStage stage) { SavedData::SetInt(AnimalPrefix + animalKey, stage); }

AnimalManager::AnimalStage AnimalManager::GetAnimalStage(const std::string& animalKey) const {
  return static_cast<AnimalStage>(SavedDataHelper::ReadStep(AnimalPrefix + animalKey, Adult, Locked));
}

void AnimalManager::SetAnimalNumber(const std::string& animalKey, int number) {
  SavedData::SetInt(AnimalNumberPrefix + animalKey + AnimalNumberSuffix, number);
}

int AnimalManager::GetAnimalNumber(const std::string& animalKey) const {
  // The first creature counts as number 1 whatever is saved, so it gets row 1 of
  // `AnimalParameters`.
  if (animalKey == HouseCreatures::FirstAnimalKey) return 1;
  return SavedData::ReadInt(AnimalNumberPrefix + animalKey + AnimalNumberSuffix);
}

// ---- Questions

AnimalData::AnimalType AnimalManager::GetAnimalType(const std::string& animalKey) const {
  return data ? data->GetValue(animalKey).type : AnimalData::Animal;
}

bool AnimalManager::IsAnimalLocked(const std::string& animalKey) const {
  return std::find(unlockedAnimals.begin(), unlockedAnimals.end(), animalKey) == unlockedAnimals.end();
}

std::vector<std::string> AnimalManager::GetAllAnimalsOfStage(AnimalStage stage) const {
  std::vector<std::string> animals;
  if (!data) return animals;
  for (auto& row : data->animalDict)
    if (GetAnimalStage(row.Key) == stage) animals.push_back(row.Key);
  return animals;
}

int AnimalManager::AnimalCountOfStage(AnimalStage stage) const {
  // Locked creatures are not in the list, so they are what remains of the table: 12 rows with 5
  // unlocked give 7.
  if (stage == Locked) return data ? static_cast<int>(data->animalDict.size()) - GetUnlockedAnimalCount() : 0;
  return static_cast<int>(std::count_if(unlockedAnimals.begin(), unlockedAnimals.end(), [&](auto& key) { return GetAnimalStage(key) == stage; }));
}

std::string AnimalManager::GetFullSkinName(const std::string& animalKey) const {
  // An egg's skin name already contains its folder, "eggs/", so no second one is put before it.
  if (GetAnimalStage(animalKey) == Egg) return GetSkinName(animalKey);
  return (GetAnimalType(animalKey) == AnimalData::Bird ? "birds/" : "animals/") + GetSkinName(animalKey);
}

std::string AnimalManager::GetSkinName(const std::string& animalKey) const {
  switch (GetAnimalStage(animalKey)) {
    case Egg: return "eggs/" + animalKey + " egg";
    case Baby:
    case Kid: return animalKey + " baby";
    case Adult: return animalKey;
    default: return "";
  }
}

const char* AnimalManager::StageName(AnimalStage stage) {
  // Indexed by the stage's number, so the names must stay in the order of `AnimalStage`.
  static const char* const names[] = {"Locked", "Egg", "Baby", "Kid", "Adult"};
  return names[stage];
}

void AnimalManager::TryToPlayHungrySound(Ref<BabyAnimal> baby, std::vector<SoundItem>& sounds) {
  // Sounds that are over must go first, or they would count towards the limit and silence the
  // babies for good.
  std::erase_if(hungrySounds, [](auto& sound) { return !sound; });
  if (hungrySounds.size() >= hungrySoundLimit) return;
  if (const auto sound = SoundManager::PlayRandom(Ref<Transform>(baby->transform), sounds)) hungrySounds.push_back(sound);
}

}  // namespace nibbets
