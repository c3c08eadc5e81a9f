#pragma once

#include <cstdint>
#include <string>

namespace engine {

// Where chance begins in tests and plays: always at the same point for each of them, so that a failure comes again.
// NIBBETS_SEED=7 in the environment begins elsewhere; a test that fails prints what it began with.
class TestSeed {
 public:
  // For the next game of the running test. Each game of a test has its own.
  static std::uint64_t next();
  static std::string howToRepeat();
};

}  // namespace engine
