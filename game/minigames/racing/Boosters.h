#pragma once

#include "game/minigames/WheelPartData.h"

namespace nibbets::PetsRacing {

// What helps a creature over the water. The numbers are places in the saved counts.
enum class Boosters { Paddle = 0, Spring = 1, CoinGenerator = 2 };

// A slice of the prize wheel that gives a booster.
struct BoosterWheelPart : WheelPartData {
  Boosters booster = Boosters::Paddle;

  static void describe(Type<BoosterWheelPart>& type) { type.base<WheelPartData>().field("booster", &BoosterWheelPart::booster); }
};

}  // namespace nibbets::PetsRacing
