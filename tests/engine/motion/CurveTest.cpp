/*
 * Checks curves and gradients by their values at given times, at and beyond their ends, and by
 * reading them from JSON and writing them back. Expected numbers come from the formulas of cubic
 * curves and of plain mixing.
 */
#include <gtest/gtest.h>

#include "engine/data/Curve.h"
#include "engine/data/Gradient.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

TEST(Curve, RunsSmoothlyThroughItsKeysAndHoldsItsEnds) {
  EXPECT_EQ(Curve().at(3), 0);
  EXPECT_EQ(Curve::constant(7).at(-2), 7);

  const auto smooth = Curve::smooth(0, 0, 1, 1);
  for (float t : {0.0f, 0.1f, 0.5f, 0.9f, 1.0f}) EXPECT_NEAR(smooth.at(t), 3 * t * t - 2 * t * t * t, 1e-6f);
  EXPECT_EQ(smooth.at(-1), 0);
  EXPECT_EQ(smooth.at(2), 1);

  const auto line = Curve::linear(10, -4, 30, 4);
  // The value rises by 8 over 20, so 5 after the start it is 2 above -4.
  EXPECT_NEAR(line.at(15), -2, 1e-5f);

  // A slope is the change of the value per unit of time, however far apart the keys are. The curve may leave the range of its
  // keys' values.
  const Curve jump({{0, 0, 0, 4}, {2, 0, -4, 0}});
  // Halfway, two slopes add their difference times the distance, divided by 8: (4 + 4) * 2 / 8 =
  // 2, although both keys have the value 0.
  EXPECT_NEAR(jump.at(1), 2, 1e-5f);
}

TEST(Curve, KeysStayInOrderWhateverIsDoneToThem) {
  Curve curve({{2, 20}, {0, 0}});
  EXPECT_EQ(curve.add({1, 10}), 1);
  // The result is the key's new place: moved from time 0 to 3, it comes after 1 and 2. An index
  // that does not exist gives -1 and changes nothing.
  EXPECT_EQ(curve.replace(0, {3, 30}), 2);
  EXPECT_EQ(curve.replace(3, {9, 9}), -1);
  curve.remove(-1);
  curve.remove(0);
  EXPECT_EQ(curve, Curve({{2, 20}, {3, 30}}));
}

TEST(Curve, TwoKeysAtOneTimeMakeAJump) {
  const Curve curve({{0, 1}, {1, 1}, {1, 5}, {2, 5}});
  EXPECT_NEAR(curve.at(0.999f), 1, 1e-4f);
  EXPECT_EQ(curve.at(1), 5);
}

TEST(Curve, IsReadFromContent) {
  const Curve written({{0, 1, 0, 2, 0.5f, 0.25f}, {1, 3}});
  EXPECT_EQ(fromJson<Curve>(toJson(written)), written);
  EXPECT_EQ(fromJson<Curve>(Json::parse("[[0, 0], [1, 1]]")), Curve::smooth(0, 0, 1, 1));
  EXPECT_EQ(fromJson<Curve>(0.5), Curve::constant(0.5f));

  ValueReader reader("");
  Curve kept = written;
  for (auto* bad : {"\"fast\"", "[[0]]", "[[0, \"a\"]]", "[1, 2]", "{}"}) {
    EXPECT_FALSE(Value<Curve>::read(kept, Json::parse(bad), reader)) << bad;
    // A failed read must leave the old value whole.
    EXPECT_EQ(kept, written);
  }
}

TEST(Gradient, MixesColourAndOpacityApart) {
  const auto gradient = fromJson<Gradient>(Json::parse(R"({"colours": [[1, 0, 0, 1], [0.5, 1, 0, 0]], "alphas": [[0, 0], [1, 1]]})"));
  EXPECT_EQ(gradient.at(-3), glm::vec4(1, 0, 0, 0));
  // Halfway between red at 0.5 and blue at 1, while the opacity runs over its own keys from 0 to
  // 1.
  EXPECT_EQ(gradient.at(0.75f), glm::vec4(0.5f, 0, 0.5f, 0.75f));
  EXPECT_EQ(gradient.at(2), glm::vec4(0, 0, 1, 1));
  EXPECT_EQ(fromJson<Gradient>(toJson(gradient)), gradient);
  EXPECT_EQ(Gradient().at(0.5f), glm::vec4(1));
}

}  // namespace
}  // namespace engine
