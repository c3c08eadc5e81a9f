/*
 * Tests values made ahead of time beside the game, or at the latest when they are asked for.
 * Prepared wraps the function that makes a value, soon() requests it early, and get() returns it
 * with or without a living Preparations.
 */
#include "engine/core/Preparations.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>

using namespace engine;

TEST(PreparationsTest, WhateverIsNeededIsMadeOnceWhoeverMakesIt) {
  std::atomic<int> made = 0;
  const auto one = [&] { return ++made, 1; };
  const Prepared<int> seenAtOnce(one);
  EXPECT_EQ(seenAtOnce.get(), 1);

  std::vector<Prepared<int>> pictures;
  {
    const Preparations preparations;
    for (int i = 0; i < 200; ++i) {
      pictures.emplace_back(one);
      pictures.back().soon();
      if (i % 3 == 0) {
        EXPECT_EQ(pictures.back().get(), 1);
      }
      if (i % 5 == 0) pictures.pop_back();
    }
  }
  for (auto& picture : pictures) EXPECT_EQ(picture.get(), 1);
  // 40 of the 200 pictures are removed again, perhaps before they were made, so anything from 1 +
  // 160 to 1 + 200 calls is right.
  EXPECT_GE(made, 1 + static_cast<int>(pictures.size()));
  EXPECT_LE(made, 201);
}

TEST(PreparationsTest, WhatFailsBesideTheGameFailsAgainWhereItIsNeeded) {
  const Prepared<int> broken([]() -> int { throw std::runtime_error("no such thing"); });
  {
    const Preparations preparations;
    broken.soon();
  }
  EXPECT_THROW(broken.get(), std::runtime_error);
}

TEST(PreparationsTest, AProgramMayEndInTheMiddleOfIt) {
  const auto end = [] {
    // If the exit hangs, this signal kills the child, and the expected exit code 0 does not come.
    alarm(20);
    const Preparations preparations;
    std::this_thread::sleep_for(std::chrono::milliseconds(200));  // long enough for its threads to be waiting for work
    std::exit(0);
  };
  EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}
