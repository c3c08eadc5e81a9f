#pragma once

#include <cstdint>

#include "framework/Prelude.h"

namespace nibbets {

// How the pulse service knows this installation: by a random number that says nothing of the player, and by a sampling
// value from 0 to 1 that decides which events are sent. Both are drawn once and kept in the saved game.
class KivoPulseUser {
 public:
  static constexpr const char* PSEUDO_ID_LONG_SAVE_KEY = "kivo_pulse_pseudo_id_long";
  static constexpr const char* PERCENTAGE_KEY = "kivo_pulse_percentage";

  static std::int64_t GetUserPseudoId();
  static double GetUserEventsPercentage();
  static double SetUserEventsPercentage(double value);  // returns the value that was saved
};

}  // namespace nibbets
