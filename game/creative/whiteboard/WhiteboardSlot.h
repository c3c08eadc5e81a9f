#pragma once

#include "game/creative/whiteboard/WhiteboardDrawing.h"
#include "game/house/places/Slot.h"

namespace nibbets {

// A place at the whiteboard, and what creatures have painted from there.
struct WhiteboardSlot : Slot {
  glm::vec3 doodlingPositionOffset{0};  // where a creature stands to paint on the wall

  WhiteboardDrawing currentDrawing;
  std::vector<int> doodles;  // oldest first

  static void describe(Type<WhiteboardSlot>& type) { type.base<Slot>().field("doodlingPositionOffset", &WhiteboardSlot::doodlingPositionOffset); }
};

}  // namespace nibbets
