#include "engine/core/Random.h"

#include "engine/testkit/GameTest.h"

using namespace engine;

class RandomTest : public GameTest {};

TEST_F(RandomTest, SharesOfOneReachTheirEnds) {
  Random::next({1, 0, 1, 0, 0.5, 1});
  EXPECT_EQ(Random::range(2.0f, 5.0f), 5);
  EXPECT_EQ(Random::range(2.0f, 5.0f), 2);
  EXPECT_EQ(Random::range(2, 5), 4);
  EXPECT_EQ(Random::range(2, 5), 2);
  EXPECT_EQ(Random::range(0, 10), 5);
  EXPECT_LT(Random::unit(), 1);
  EXPECT_EQ(Random::range(7, 7), 7);
}

TEST_F(RandomTest, ASeedRepeatsEverything) {
  Random::seed(5);
  const auto first = std::to_string(Random::range(0, 1000)) + Random::guid();
  Random::seed(5);
  EXPECT_EQ(std::to_string(Random::range(0, 1000)) + Random::guid(), first);
}
