/*
 * Compares the easing functions with known values at three points, then goes through the
 * registered names to check that each begins at 0 and ends at 1. The second test works on the
 * enum's registration, so registerEasings has to run before the names are looked up.
 */
#include <gtest/gtest.h>

#include "engine/motion/Ease.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

TEST(Ease, FollowsTheStandardFormulas) {
  struct Case {
    Ease ease;
    float quarter, half, threeQuarters;
  };
  // For example, OutQuad at a quarter is 1 - 0.75 * 0.75 = 0.4375. The Back and Elastic kinds
  // leave the range from 0 to 1 on purpose, so results must not be clamped.
  const Case cases[] = {
      {Ease::Linear, 0.25f, 0.5f, 0.75f},
      {Ease::InSine, 0.0761205f, 0.2928932f, 0.6173166f},
      {Ease::OutQuad, 0.4375f, 0.75f, 0.9375f},
      {Ease::InOutQuad, 0.125f, 0.5f, 0.875f},
      {Ease::OutCubic, 0.578125f, 0.875f, 0.984375f},
      {Ease::InQuart, 0.0039063f, 0.0625f, 0.3164063f},
      {Ease::InExpo, 0.0055243f, 0.03125f, 0.1767767f},
      {Ease::OutExpo, 0.8232233f, 0.96875f, 0.9944757f},
      {Ease::InCirc, 0.0317542f, 0.1339746f, 0.3385622f},
      {Ease::InBack, -0.0641366f, -0.0876975f, 0.1825903f},
      {Ease::OutBack, 0.8174097f, 1.0876975f, 1.0641366f},
      {Ease::InOutBack, -0.0996818f, 0.5f, 1.0996818f},
      {Ease::OutElastic, 0.9116117f, 1.015625f, 1.0055243f},
      {Ease::OutBounce, 0.4726563f, 0.765625f, 0.9726563f},
  };
  for (auto& c : cases) {
    EXPECT_NEAR(eased(c.ease, 0.25f), c.quarter, 1e-5f) << static_cast<int>(c.ease);
    EXPECT_NEAR(eased(c.ease, 0.5f), c.half, 1e-5f) << static_cast<int>(c.ease);
    EXPECT_NEAR(eased(c.ease, 0.75f), c.threeQuarters, 1e-5f) << static_cast<int>(c.ease);
  }
}

TEST(Ease, AllBeginAtZeroAndEndAtOneUnderTheirOwnName) {
  registerEasings();
  const auto* names = EnumInfo::of(typeid(Ease));
  // OutBounce must stay the last value of the enum: the count rests on it and shows an ease that
  // was added without a name.
  ASSERT_EQ(names->values.size(), static_cast<std::size_t>(Ease::OutBounce) + 1);
  for (auto& [name, value] : names->values) {
    EXPECT_NEAR(eased(static_cast<Ease>(value), 0), 0, 1e-6f) << name;
    EXPECT_NEAR(eased(static_cast<Ease>(value), 1), 1, 1e-6f) << name;
  }
  // Names from the middle and near the end reveal a list that has slipped against the enum.
  EXPECT_EQ(*names->nameOf(static_cast<int>(Ease::InOutBack)), "InOutBack");
  EXPECT_EQ(*names->nameOf(static_cast<int>(Ease::OutElastic)), "OutElastic");
}

}  // namespace
}  // namespace engine
