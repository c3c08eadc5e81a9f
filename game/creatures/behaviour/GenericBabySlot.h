#pragma once

#include "game/creatures/BabyAnimal.h"
#include "game/house/places/Slot.h"

namespace nibbets {

// A place in which an egg or a baby can lie, too.
struct GenericBabySlot : Slot {
  Ref<BabyAnimal> activeBabyAnimal;
  bool IsEmpty() const override { return !activeAnimal && !activeBabyAnimal; }
  static void describe(Type<GenericBabySlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
