#pragma once

#include <string>

namespace nibbets {

// How far a creature has come towards its next stage of life: each round is a meal and the sleep after it. All of it is
// saved at once, so that a player may leave the house at any moment, even between the two or in the middle of a nap: whoever
// comes back after it finds the creature slept out.
class GrowthRounds {
 public:
  static constexpr const char* MealPrefix = "Growth_Meal_";  // before the creature's key
  static constexpr const char* NapPrefix = "Growth_Nap_";    // the end of a nap that will count, on the device's clock

  int sleepEatCycleCountCompleted = 0;
  bool didEat = false;          // since the last sleep that counted
  bool sleptWhileAway = false;  // a nap has ended since the player left the house

  void Load(const std::string& animalKey);
  void Eat();
  void FallAsleep(int time);  // seconds
  void WakeEarly();
  void Sleep();  // to the end
  bool AreEnough() const;
  static void BeginAnew(const std::string& animalKey);

 private:
  void Save() const;
  std::string key;
};

}  // namespace nibbets
