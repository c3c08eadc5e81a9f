#include "game/creatures/growing/GrowthRounds.h"

#include "framework/saving/SavedData.h"
#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

void GrowthRounds::Load(const std::string& animalKey) {
  key = animalKey;
  sleepEatCycleCountCompleted = SavedData::ReadInt(AnimalManager::GrowthCyclePrefix + key);
  didEat = SavedData::ReadInt(MealPrefix + key) > 0;
}

void GrowthRounds::Save() const {
  SavedData::SetInt(AnimalManager::GrowthCyclePrefix + key, sleepEatCycleCountCompleted);
  SavedData::SetInt(MealPrefix + key, didEat);
}

void GrowthRounds::Eat() {
  didEat = true;
  Save();
}

void GrowthRounds::Sleep() {
  didEat = false;
  ++sleepEatCycleCountCompleted;
  Save();
}

bool GrowthRounds::AreEnough() const { return sleepEatCycleCountCompleted >= AnimalManager::Instance->animalParameters.GetEatSleepIterations(key); }

void GrowthRounds::BeginAnew(const std::string& animalKey) {
  GrowthRounds none;
  none.key = animalKey;
  none.Save();
}

}  // namespace nibbets
