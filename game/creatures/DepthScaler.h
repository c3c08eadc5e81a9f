/*
 * Replaces the object's local scale in every frame with one that shrinks evenly as its z grows.
 */
#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Makes what is further away smaller.
class DepthScaler : public Component {
 public:
  float scaleMultiplier = 1;
  float scaleParam = 1;

  // With both fields at 1, z = 10 gives 0.75 and z = 20 gives 0.5.
  void onFrame() override { transform->setLocalScale(scaleMultiplier * (scaleParam - transform->position().z / 10 * 0.25f)); }
  static void describe(Type<DepthScaler>& type) {
    type.field("scaleMultiplier", &DepthScaler::scaleMultiplier).field("scaleParam", &DepthScaler::scaleParam);
  }
};

}  // namespace nibbets
