#pragma once

#include <cstdlib>
#include <iostream>

#include "engine/core/Random.h"

namespace nibbets {

// A child who taps at a steady pace, and looks before some of the taps.
struct SmallPlayer {
  const char* name;
  double secondsBetweenTaps;
  float looks;      // the share of taps that are aimed
  double patience;  // seconds within which the child wants to win

  bool Looks() const { return Random::chance(looks); }
};

inline constexpr SmallPlayer kFour{"AtFour", 2.5, 0.5f, 300}, kFive{"AtFive", 1.5, 0.8f, 180};

// Set NIBBETS_ROUNDS to play more rounds than every test run does and to print the results. Compare them before and after each
// change to a level.
class Rounds {
 public:
  explicit Rounds(int usually) : count(wanted() ? std::atoi(wanted()) : usually) {}
  const int count;

  template <class... Parts>
  static void tell(const Parts&... parts) {
    if (wanted()) (std::cout << ... << parts) << "\n";
  }

 private:
  static const char* wanted() { return std::getenv("NIBBETS_ROUNDS"); }
};

}  // namespace nibbets
