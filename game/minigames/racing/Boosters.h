#pragma once

#include "game/minigames/WheelPartData.h"

namespace nibbets::PetsRacing {

// The boosters that help the player's creature in the race. The numbers are indices in the saved amounts: never change them.
enum class Boosters { Paddle = 0, Spring = 1, CoinGenerator = 2 };

// A slice of the prize wheel that gives a booster.
struct BoosterWheelPart : WheelPartData {
  Boosters booster = Boosters::Paddle;

  static void describe(Type<BoosterWheelPart>& type) { type.base<WheelPartData>().field("booster", &BoosterWheelPart::booster); }
};

}  // namespace nibbets::PetsRacing
