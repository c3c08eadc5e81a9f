#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// A place to sleep in.
struct SleepSlot : Slot {
  bool canSleepKid = false;
  bool canSleepAdult = false;
  bool birdOnly = false;

  static float SleepTimeOf(GrownAnimal& animal);  // seconds, a little different each time
  float CalculateSleepTime() const;               // `SleepTimeOf` the creature in this place
  bool CanDragAnimalsSleep() const;               // true if a creature that the player carries could sleep here

  static void describe(Type<SleepSlot>& type) {
    type.base<Slot>()
        .field("canSleepKid", &SleepSlot::canSleepKid)
        .field("canSleepAdult", &SleepSlot::canSleepAdult)
        .field("birdOnly", &SleepSlot::birdOnly);
  }
};

}  // namespace nibbets
