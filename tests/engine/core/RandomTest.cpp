/*
 * Tests random numbers and the smoothing of values. Random draws from queued fractions, from a
 * fixed seed or from neither, and that state is shared by the whole program, so the fixture resets
 * it around its tests. Smoothing keeps its state in the velocity that the caller passes from step
 * to step.
 */
#include "engine/core/Random.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <array>
#include <set>

#include "engine/core/Smoothing.h"
#include "engine/core/Static.h"

using engine::Random;

namespace {

class RandomTest : public testing::Test {
  void SetUp() override { engine::Resettable::resetAll(); }
  void TearDown() override { engine::Resettable::resetAll(); }
};

TEST_F(RandomTest, QueuedFractionsReachTheEndsOfEachRange) {
  const std::array names{"a", "b", "c"};
  // A fraction is the place within the range: 0 gives the start and 1 the last possible value.
  // Whole ranges leave out their end, so 1 gives 6 in 4 to 7, and 0.5 of three names gives index
  // 1.
  Random::next({0, 1, 0, 1, 1, 1, 0.5});
  EXPECT_EQ(Random::range(-2.0f, 3.0f), -2.0f);
  EXPECT_EQ(Random::range(-2.0f, 3.0f), 3.0f);
  EXPECT_EQ(Random::range(4, 7), 4);
  EXPECT_EQ(Random::range(4, 7), 6);
  EXPECT_LT(Random::unit(), 1.0);
  EXPECT_STREQ(Random::choice(names), "c");
  EXPECT_STREQ(Random::choice(names), "b");
}

TEST_F(RandomTest, EmptyRangesGiveTheirStartAndUseUpNothing) {
  const std::vector<int> nothing;
  Random::next({1});
  EXPECT_EQ(Random::range(5, 5), 5);
  EXPECT_EQ(Random::range(5, -5), 5);
  EXPECT_THROW(Random::choice(nothing), std::invalid_argument);
  // The queued 1 is still there, since the empty ranges and the empty list did not take it.
  EXPECT_EQ(Random::range(0, 10), 9);
}

TEST_F(RandomTest, EveryWholeNumberOfARangeComesAboutAsOften) {
  Random::seed(7);
  std::array<int, 5> counts{};
  // The shift by 2 turns -2 to 2 into the indices 0 to 4, and at() throws for a number outside.
  // About 2000 of each are expected.
  for (int i = 0; i < 10000; ++i) ++counts.at(static_cast<std::size_t>(Random::range(-2, 3) + 2));
  EXPECT_THAT(counts, testing::Each(testing::AllOf(testing::Gt(1800), testing::Lt(2200))));
  // The width of this range does not fit into a 32-bit int.
  EXPECT_NO_THROW(Random::range(INT32_MIN, INT32_MAX));
}

TEST_F(RandomTest, AFixedSeedRepeatsEverythingUntilTheNextReset) {
  const auto draw = [] { return std::tuple(Random::unit(), Random::secureInteger(), Random::guid()); };
  Random::seed(3);
  const auto first = draw();
  Random::seed(3);
  EXPECT_EQ(draw(), first);
  engine::Resettable::resetAll();
  EXPECT_NE(std::get<1>(draw()), std::get<1>(first));
}

TEST_F(RandomTest, IdentifiersHaveTheirFormAndDiffer) {
  std::set<std::string> all;
  for (int i = 0; i < 100; ++i) all.insert(Random::guid());
  EXPECT_EQ(all.size(), 100u);
  EXPECT_THAT(all, testing::Each(testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")));
}

TEST(Smoothing, SmoothingArrivesWithoutPassingAtAnyFrameRate) {
  for (float frameTime : {0.001f, 1.0f / 60, 0.3f}) {
    float value = 0, velocity = 0, before = 0;
    for (float time = 0; time < 1.5f; time += frameTime) {
      value = engine::smoothed(value, 1, velocity, 0.1f, frameTime);
      EXPECT_GE(value, before);
      EXPECT_LE(value, 1);
      before = value;
    }
    EXPECT_NEAR(value, 1, 0.0001);
  }
  float fast = 1000;
  // At this speed one step would go 20 units, far past the target, so the result has to stop at
  // exactly 1.
  EXPECT_EQ(engine::smoothed(0, 1, fast, 0.1f, 0.02f), 1);
  EXPECT_EQ(engine::smoothed(0.5f, 1, fast, 0, 0), 0.5f);
}

}  // namespace
