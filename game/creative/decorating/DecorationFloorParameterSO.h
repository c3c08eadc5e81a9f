#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// Boards, tiles or a carpet, lying flat and seen at a slant.
class DecorationFloorParameterSO : public DecorationParameterSO {
 public:
  float repeatX = 1;  // how often it repeats across the room
  float repeatY = 1;  // how often it repeats in one unit of depth
  glm::vec4 shadingColor{1};
  float scaleAtTheTop = 1;  // how much narrower the pattern is at the wall
  float shear = 0;

  static void describe(Type<DecorationFloorParameterSO>& type) {
    using F = DecorationFloorParameterSO;
    type.base<DecorationParameterSO>().field("repeatX", &F::repeatX).field("repeatY", &F::repeatY);
    type.field("shadingColor", &F::shadingColor).field("scaleAtTheTop", &F::scaleAtTheTop).field("shear", &F::shear);
  }
};

}  // namespace nibbets
