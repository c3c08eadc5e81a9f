#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// A pattern for the foot of a wall: a skirting, or a whole landscape. It comes with the wall's pattern.
class DecorationBaseboardSO : public DecorationParameterSO {
 public:
  float repeatX = 1;  // how often it repeats along the wall
  float height = 1;   // share of the surface's height that the pattern fills

  static void describe(Type<DecorationBaseboardSO>& type) {
    using B = DecorationBaseboardSO;
    type.base<DecorationParameterSO>().field("repeatX", &B::repeatX).field("height", &B::height);
  }
};

}  // namespace nibbets
