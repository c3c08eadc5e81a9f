#pragma once

#include "game/creative/decorating/DecorationBaseboardSO.h"
#include "game/creative/decorating/DecorationWallEdgeParameterSO.h"

namespace nibbets {

// A wallpaper, with the border and the baseboard that go with it. It repeats as often as its picture fits on the wall.
class DecorationWallParameterSO : public DecorationParameterSO {
 public:
  float repeatX = 0;  // not used, but kept for content that has it
  float repeatY = 0;  // how often it repeats from bottom to top; 0 means as often as the picture fits
  glm::vec4 shadingColor{1};
  Ref<DecorationWallEdgeParameterSO> wallEdgeSO;  // either may be missing
  Ref<DecorationBaseboardSO> baseboardSO;

  static void describe(Type<DecorationWallParameterSO>& type) {
    using W = DecorationWallParameterSO;
    type.base<DecorationParameterSO>().field("repeatX", &W::repeatX).field("repeatY", &W::repeatY);
    type.field("shadingColor", &W::shadingColor).field("wallEdgeSO", &W::wallEdgeSO).field("baseboardSO", &W::baseboardSO);
  }
};

}  // namespace nibbets
