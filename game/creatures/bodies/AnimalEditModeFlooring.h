#pragma once

#include <cmath>
#include <numbers>

#include "framework/Prelude.h"

namespace nibbets {

// Keeps a thing on the floor of the house, which rises towards the back, whatever its depth.
class AnimalEditModeFlooring : public Component {
 public:
  static constexpr float FLOOR_ROTATION = 20;  // degrees

  void onFrame() override {
    auto place = transform->position();
    place.y = place.z * std::tan(FLOOR_ROTATION * std::numbers::pi_v<float> / 180);
    transform->setPosition(place);
  }
};

}  // namespace nibbets
