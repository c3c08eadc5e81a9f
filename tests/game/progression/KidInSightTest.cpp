#include "engine/draw/Camera.h"
#include "game/creatures/Animal.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

// New players have seen their first baby grow up and wait for what it does next. They do not scroll to look for it, so the kid
// must stay in sight.
class KidInSightTest : public CreatureHouse {
 protected:
  static bool isSeen(const Animal& kid) {
    return std::abs(Camera::main()->worldToViewport(kid.skeletonAnimation->bounds().center()).x - 0.5f) < 0.5f;
  }

  // The longest time for which the kid is out of sight.
  double longestAbsence(double duration) {
    const auto cat = house().GetAnimalObject("cat")->get<Animal>();
    double longest = 0, seen = Time::game();
    for (const double end = seen + duration; Time::game() < end;) {
      run(0.5, 0.1);
      if (isSeen(*cat)) seen = Time::game();
      longest = std::max(longest, Time::game() - seen);
    }
    return longest;
  }
};

TEST_F(KidInSightTest, ItPlaysWhereItGrewUp) {
  putMilkMachine();
  for (int seed = 1; seed <= 6; ++seed) {
    Random::seed(static_cast<std::uint64_t>(seed));
    baby("cat", {0, 1.9f, 1.9f});
    creatures().GrowAnimal("cat");
    EXPECT_LT(longestAbsence(40), 3) << "with seed " << seed;
  }
}
