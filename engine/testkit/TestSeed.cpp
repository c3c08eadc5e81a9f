/*
 * Derives a game's seed from NIBBETS_SEED, the running test's name and the number of games this
 * test has made before. A test thus gets the same seeds alone or among others. A listener sets the
 * count back after each test, and tells how to repeat a failed one that made a game.
 */
#include "engine/testkit/TestSeed.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <random>

namespace engine {
namespace {

constexpr const char* kVariable = "NIBBETS_SEED";
int gamesOfThisTest = 0;

std::string chosen() {
  const char* seed = std::getenv(kVariable);
  return seed ? seed : "1";
}

std::string runningTest() {
  // Null outside of a test, as in a scripted play; the name is then empty.
  const auto* test = testing::UnitTest::GetInstance()->current_test_info();
  return test ? std::string(test->test_suite_name()) + "." + test->name() : "";
}

class EndOfTests : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo& test) override {
    if (gamesOfThisTest > 0 && test.result()->Failed()) std::printf("%s\n", TestSeed::howToRepeat().c_str());
    gamesOfThisTest = 0;
  }
};

void listenToTests() {
  // The static makes this happen once per process, however many games ask for seeds. GoogleTest's
  // list owns the listener and deletes it.
  [[maybe_unused]] static const bool once = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new EndOfTests);
    return true;
  }();
}

}  // namespace

std::uint64_t TestSeed::next() {
  listenToTests();
  const auto place = chosen() + " " + runningTest() + " " + std::to_string(gamesOfThisTest++);
  std::array<std::uint32_t, 2> halves;
  std::seed_seq(place.begin(), place.end()).generate(halves.begin(), halves.end());
  return std::uint64_t{halves[0]} << 32 | halves[1];
}

std::string TestSeed::howToRepeat() { return std::string("Chance began with ") + kVariable + "=" + chosen(); }

}  // namespace engine
