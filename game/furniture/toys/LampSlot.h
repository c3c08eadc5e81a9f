#pragma once

#include "engine/draw/Sprite.h"
#include "game/house/places/Slot.h"

namespace nibbets {

// The place where a creature stands to switch a lamp or open a window.
struct LampSlot : Slot {
  std::shared_ptr<Sprite> sprite;
  std::string animationNameOn, animationNameOff;

  static void describe(Type<LampSlot>& type) {
    type.base<Slot>().field("sprite", &LampSlot::sprite);
    type.field("animationNameOn", &LampSlot::animationNameOn).field("animationNameOff", &LampSlot::animationNameOff);
  }
};

}  // namespace nibbets
