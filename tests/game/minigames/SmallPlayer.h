#pragma once

#include <cstdlib>
#include <iostream>

#include "engine/core/Random.h"

namespace nibbets {

// A child who taps at a steady pace, and looks where only some of the time.
struct SmallPlayer {
  const char* name;
  double secondsBetweenTaps;
  float looks;      // the share of taps that are aimed
  double patience;  // seconds within which it wants to have won

  bool Looks() const { return Random::chance(looks); }
};

inline constexpr SmallPlayer kFour{"AtFour", 2.5, 0.5f, 300}, kFive{"AtFive", 1.5, 0.8f, 180};

// Set NIBBETS_ROUNDS to let them play more often than in every test run, and to read how they fared: whoever changes a
// level wants to know that before and after.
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
