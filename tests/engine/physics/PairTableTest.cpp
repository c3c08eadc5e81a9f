#include "engine/physics/PairTable.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/core/Random.h"

namespace engine {

// Random pairs are added, removed and looked up; an ordinary map tells what the table must contain.
TEST(PairTableTest, KnowsEachPairFromItsComingToItsGoing) {
  PairTable<int> table;
  std::map<PairTable<int>::Key, int> expected;
  for (int round = 0; round < 3000; ++round) {
    const PairTable<int>::Key key(Random::range(0, 20), Random::range(0, 20) << 20);
    const auto [value, isNew] = table.make(key);
    EXPECT_EQ(isNew, !expected.contains(key));
    *value = expected[key] = round;
    if (round % 50 == 0) {
      const auto isOld = [&](int made) { return made < round - 150 || made % 3 == 0; };
      table.eraseIf([&](auto& entry) { return isOld(entry.value); });
      std::erase_if(expected, [&](auto& entry) { return isOld(entry.second); });
    }
    if (round % 1000 == 500) {
      table.clear();
      expected.clear();
    }
    const PairTable<int>::Key asked(Random::range(0, 20), Random::range(0, 20) << 20);
    const auto* found = table.find(asked);
    EXPECT_EQ(found ? *found : -1, expected.contains(asked) ? expected[asked] : -1);
  }
  EXPECT_EQ(static_cast<std::size_t>(std::distance(table.begin(), table.end())), expected.size());
}

}  // namespace engine
