#pragma once

#include <map>
#include <string>

#include "game/backbone/Timer.h"

namespace nibbets {

// How long one creature takes for the things of its life. Times are seconds unless they are spans.
struct AnimalParameter {
  Timer::TimeSpan eggTimerTime;  // until the egg can hatch
  int babySleepTime;
  int babyActiveTime;          // until the needs of the baby have run out
  int babyEatSleepIterations;  // meals and sleeps until it is ready to grow
  int kidSleepTime;
  int kidActiveTime;
  int kidEatSleepIterations;
  int adultSleepTime;
  int adultActiveTime;
};

// The pace of life of all creatures. It follows from the order in which they came: the first ones grow while the player
// watches, later ones take their time.
class AnimalParameters {
 public:
  AnimalParameters();
  std::map<int, AnimalParameter> parameters;  // by the creature's number; row 0 is for numbers without a row

  Timer::TimeSpan GetEggTimerTime(const std::string& animalKey) const { return Of(animalKey).eggTimerTime; }
  // These depend on the creature's present stage.
  int GetSleepTime(const std::string& animalKey) const;
  int GetActiveTime(const std::string& animalKey) const;
  int GetEatSleepIterations(const std::string& animalKey) const;

 private:
  using Field = int AnimalParameter::*;
  const AnimalParameter& Of(const std::string& animalKey) const;
  int OfStage(const std::string& animalKey, Field baby, Field kid, Field adult) const;
};

}  // namespace nibbets
