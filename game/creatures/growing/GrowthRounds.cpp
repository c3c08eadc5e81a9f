/*
 * Counts a creature's rounds of meal and sleep and writes each change to the saved data under its
 * key. `Load` must come first, as it sets that key.
 */
#include "game/creatures/growing/GrowthRounds.h"

#include "engine/core/Time.h"
#include "framework/saving/SavedData.h"
#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

void GrowthRounds::Load(const std::string& animalKey) {
  key = animalKey;
  sleepEatCycleCountCompleted = SavedData::ReadInt(AnimalManager::GrowthCyclePrefix + key);
  didEat = SavedData::ReadInt(MealPrefix + key) > 0;
  const double napEnd = SavedData::GetDouble(NapPrefix + key);
  if (napEnd <= 0) return;
  const bool isNapOver = static_cast<double>(Time::unixSeconds()) >= napEnd;
  // Count and meal are read before this, because `Sleep` changes and saves both. A nap of 120
  // seconds begun at 1000 ends at 1120: loading at 1200 completes the round, while loading at 1060
  // drops the nap but keeps the meal.
  if (isNapOver)
    Sleep();
  else
    WakeEarly();
}

void GrowthRounds::Save() const {
  SavedData::SetInt(AnimalManager::GrowthCyclePrefix + key, sleepEatCycleCountCompleted);
  SavedData::SetInt(MealPrefix + key, didEat);
}

void GrowthRounds::Eat() {
  didEat = true;
  Save();
}

void GrowthRounds::FallAsleep(int time) { SavedData::SetDouble(NapPrefix + key, static_cast<double>(Time::unixSeconds() + time)); }
void GrowthRounds::WakeEarly() { SavedData::SetDouble(NapPrefix + key, 0); }

void GrowthRounds::Sleep() {
  // Clears the saved end of the nap, or the next `Load` would count the same nap again.
  WakeEarly();
  didEat = false;
  ++sleepEatCycleCountCompleted;
  Save();
}

bool GrowthRounds::AreEnough() const { return sleepEatCycleCountCompleted >= AnimalManager::Instance->animalParameters.GetEatSleepIterations(key); }

// Resets only the saved values; a `GrowthRounds` already loaded for this creature keeps its old
// count.
void GrowthRounds::BeginAnew(const std::string& animalKey) {
  GrowthRounds none;
  none.key = animalKey;
  none.Save();
  none.WakeEarly();
}

}  // namespace nibbets
