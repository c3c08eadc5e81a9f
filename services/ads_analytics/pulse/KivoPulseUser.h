#pragma once

#include <cstdint>

#include "framework/Prelude.h"

namespace nibbets {

// Who this installation is to the pulse service: a number that says nothing of the player, and a second one, from 0 to
// 1, that decides of which events it reports. Both are drawn once and last as long as the saved game.
class KivoPulseUser {
 public:
  static constexpr const char* PSEUDO_ID_LONG_SAVE_KEY = "kivo_pulse_pseudo_id_long";
  static constexpr const char* PERCENTAGE_KEY = "kivo_pulse_percentage";

  static std::int64_t GetUserPseudoId();
  static double GetUserEventsPercentage();
  static double SetUserEventsPercentage(double value);  // what was kept of it
};

}  // namespace nibbets
