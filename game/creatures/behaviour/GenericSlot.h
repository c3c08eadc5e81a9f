#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// A place for any grown creature.
struct GenericSlot : Slot {
  static void describe(Type<GenericSlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
