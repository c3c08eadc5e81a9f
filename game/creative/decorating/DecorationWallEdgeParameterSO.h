#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// The border that runs along the top of a wall. It comes with the wall's pattern.
class DecorationWallEdgeParameterSO : public DecorationParameterSO {
 public:
  float scaleX = 1;  // how often it repeats along the wall

  static void describe(Type<DecorationWallEdgeParameterSO>& type) {
    type.base<DecorationParameterSO>().field("scaleX", &DecorationWallEdgeParameterSO::scaleX);
  }
};

}  // namespace nibbets
