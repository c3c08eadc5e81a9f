/*
 * Works out how long a creature sleeps in a place, and whether the place suits the creature being
 * dragged.
 */
#include "game/creatures/behaviour/SleepSlot.h"

#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

float SleepSlot::SleepTimeOf(GrownAnimal& animal) {
  const auto time = AnimalManager::Instance->animalParameters.GetSleepTime(animal.GetAnimalKey());
  // A table time of 100 gives something between 80 and 120.
  return Random::range(0.8f, 1.2f) * static_cast<float>(time);
}

// Call it only while a creature is in the place, since `activeAnimal` is dereferenced here.
float SleepSlot::CalculateSleepTime() const { return SleepTimeOf(*activeAnimal); }

bool SleepSlot::CanDragAnimalsSleep() const {
  const auto& house = *HouseCreatures::Instance;
  const bool fitsAge = (canSleepAdult && house.isAdultBeingDragged) || (canSleepKid && house.isKidBeingDragged);
  return !activeAnimal && fitsAge && (!birdOnly || house.isBirdBeingDragged);
}

}  // namespace nibbets
