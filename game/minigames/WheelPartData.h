#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"

namespace nibbets {

// One slice of a prize wheel. Each game adds which of its boosters the slice gives.
struct WheelPartData {
  std::shared_ptr<Sprite> sprite;
  glm::vec4 color{1};
  float amount = 0;          // the slice's share of the wheel, which is also its chance; all shares of a wheel add up to 1
  float positionOffset = 0;  // distance of the picture from the middle of the wheel
  float scaleFactor = 1;

  static void describe(Type<WheelPartData>& type) {
    type.field("sprite", &WheelPartData::sprite)
        .field("color", &WheelPartData::color)
        .field("amount", &WheelPartData::amount)
        .field("positionOffset", &WheelPartData::positionOffset)
        .field("scaleFactor", &WheelPartData::scaleFactor);
  }
};

}  // namespace nibbets
