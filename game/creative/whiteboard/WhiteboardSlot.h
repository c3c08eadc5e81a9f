#pragma once

#include "game/creative/whiteboard/WhiteboardDrawing.h"
#include "game/house/places/Slot.h"

namespace nibbets {

// A place at the whiteboard, and what was painted from there.
struct WhiteboardSlot : Slot {
  glm::vec3 doodlingPositionOffset{0};  // where the creature stands that paints on the wall

  WhiteboardDrawing currentDrawing;
  std::vector<int> doodles;  // in the order in which they came

  static void describe(Type<WhiteboardSlot>& type) { type.base<Slot>().field("doodlingPositionOffset", &WhiteboardSlot::doodlingPositionOffset); }
};

}  // namespace nibbets
