#pragma once

#include <string>

namespace nibbets {

// How far a creature has come towards its next stage of life: each round is a meal and the sleep after it. Every change is
// saved at once, so the player may leave the house between the two, or in the middle of a nap. A nap that has ended meanwhile
// counts when the player comes back.
class GrowthRounds {
 public:
  static constexpr const char* MealPrefix = "Growth_Meal_";  // before the creature's key
  static constexpr const char* NapPrefix = "Growth_Nap_";    // before the key: when the present nap ends, in Unix seconds

  int sleepEatCycleCountCompleted = 0;
  bool didEat = false;          // since the last sleep that counted
  bool sleptWhileAway = false;  // a nap has ended since the player left the house

  void Load(const std::string& animalKey);
  void Eat();
  void FallAsleep(int time);  // seconds
  void WakeEarly();
  void Sleep();  // the creature has slept to the end, which completes a round
  bool AreEnough() const;
  static void BeginAnew(const std::string& animalKey);

 private:
  void Save() const;
  std::string key;
};

}  // namespace nibbets
