#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Makes what is further away smaller.
class DepthScaler : public Component {
 public:
  float scaleMultiplier = 1;
  float scaleParam = 1;
  bool incrementOffset = false;  // puts each object a little behind the one before, so that the two do not flicker
  static inline Static<int> offs;

  void onStarted() override {
    if (incrementOffset) transform->move({0, 0, static_cast<float>((*offs)++) * 0.0001f});
  }
  void onFrame() override { transform->setLocalScale(scaleMultiplier * (scaleParam - transform->position().z / 10 * 0.25f)); }
  static void describe(Type<DepthScaler>& type) {
    type.field("scaleMultiplier", &DepthScaler::scaleMultiplier).field("scaleParam", &DepthScaler::scaleParam);
    type.field("incrementOffset", &DepthScaler::incrementOffset);
  }
};

}  // namespace nibbets
