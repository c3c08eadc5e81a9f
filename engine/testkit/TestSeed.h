#pragma once

#include <cstdint>
#include <string>

namespace engine {

// The seeds of chance in tests and plays. They are the same in every run, so that a failure comes again. NIBBETS_SEED=7
// in the environment gives other ones; a test that fails prints its NIBBETS_SEED.
class TestSeed {
 public:
  // The seed for the next game of the running test. Each game of a test has its own.
  static std::uint64_t next();
  static std::string howToRepeat();
};

}  // namespace engine
