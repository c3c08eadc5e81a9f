#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// The place in which a creature runs to drive a machine.
struct QPMSlot : Slot {
  static void describe(Type<QPMSlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
