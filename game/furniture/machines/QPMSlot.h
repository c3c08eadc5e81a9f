#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// Where the creature runs that drives a machine.
struct QPMSlot : Slot {
  static void describe(Type<QPMSlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
