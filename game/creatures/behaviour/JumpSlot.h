#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// A place on which a creature bounces up and down.
struct JumpSlot : Slot {
  bool canJumpKid = false;
  bool canJumpAdult = false;
  std::string jumpAnimationName;  // what the thing plays while a creature jumps on it

  static void describe(Type<JumpSlot>& type) {
    type.base<Slot>()
        .field("canJumpKid", &JumpSlot::canJumpKid)
        .field("canJumpAdult", &JumpSlot::canJumpAdult)
        .field("jumpAnimationName", &JumpSlot::jumpAnimationName);
  }
};

}  // namespace nibbets
