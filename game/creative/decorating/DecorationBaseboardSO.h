#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// What runs along the foot of a wall: a skirting, or a whole landscape. It comes with the wall's pattern.
class DecorationBaseboardSO : public DecorationParameterSO {
 public:
  float repeatX = 1;  // along the wall
  float height = 1;   // its share of the surface that it is shown on

  static void describe(Type<DecorationBaseboardSO>& type) {
    using B = DecorationBaseboardSO;
    type.base<DecorationParameterSO>().field("repeatX", &B::repeatX).field("height", &B::height);
  }
};

}  // namespace nibbets
