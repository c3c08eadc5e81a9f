/*
 * Keeps one saved note for each creature whose stars have not fallen yet and trades it for
 * collectables on the floor. `Owe` writes the note, `Drop` removes it and spawns the stars, and
 * `DropAll` does so for the unlocked creatures that are past the egg stage and have an object in
 * the house.
 */
#include "game/creatures/growing/HatchingStars.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

void HatchingStars::Owe(const std::string& animalKey) { SavedData::SetInt(OwedPrefix + animalKey, 1); }
bool HatchingStars::AreOwed(const std::string& animalKey) { return SavedData::HasKey(OwedPrefix + animalKey); }

void HatchingStars::Drop(const std::string& animalKey, glm::vec3 place) {
  if (!HouseCreatures::Instance || !AreOwed(animalKey)) return;
  // The note goes before the stars appear, so a second `Drop` for the same key does nothing.
  SavedData::DeleteKey(OwedPrefix + animalKey);
  AnimalManager::Instance->SpawnCollectables(place, animalKey);
}

void HatchingStars::DropAll() {
  const auto animals = AnimalManager::Instance->GetUnlockedAnimals();
  for (auto& key : animals) {
    const auto animal = HouseCreatures::Instance->GetAnimalObject(key);
    if (animal && AnimalManager::Instance->GetAnimalStage(key) > AnimalManager::Egg) Drop(key, FloorBefore(animal->transform->position()));
  }
}

glm::vec3 HatchingStars::FloorBefore(glm::vec3 place) {
  constexpr float kBeforeBed = 2;
  // A place at z 5 gives 3, unless a bound of the floor holds it back.
  const float depth = std::clamp(place.z - kBeforeBed, HouseFloor::LIMIT_BOUNDS_FRONT_Z, HouseFloor::LIMIT_BOUNDS_BACK_Z);
  return {place.x, HouseFloor::GetFloorYFromZStatic(depth) + 0.01f, depth};
}

}  // namespace nibbets
