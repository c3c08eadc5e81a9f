#pragma once

#include "game/creative/CraftedItemBase.h"

namespace nibbets {

// A picture that the player has painted.
class CraftedDrawing : public CraftedItemBase {
 public:
  static constexpr int FREE = -1, DELETED = -2;

  CraftedDrawing() : CraftedItemBase(ItemType::Drawing) {}

  int houseSpot = FREE;  // number of the frame in which the drawing hangs
  TemplateType drawingTemplate = TemplateType::Picture;

  bool IsFree(TemplateType wanted) const override { return drawingTemplate == wanted && houseSpot < 0; }
  void MarkDeleted() override { houseSpot = DELETED; }
};

}  // namespace nibbets
