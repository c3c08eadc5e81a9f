#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// A place among the balls.
struct BallpitSlot : Slot {
  static void describe(Type<BallpitSlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
