#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// A speech bubble that stands beside a place in the picture and points at it.
class GenericPurchasePopUp : public UserInterfaceBase {
 public:
  Ref<UiRect> canvasRect;
  Ref<UiRect> background, backgroundSide, arrow;

  // `overlapSize`: how far it may lie over the place, above or below it, and beside it.
  void UpdatePosition(glm::vec3 viewportPos, glm::vec2 overlapSize, bool overrideDistances);

  static void describe(Type<GenericPurchasePopUp>& type);

 protected:
  // Shares of the canvas; nearer to its edges the bubble goes beside the place.
  float distLeft = 0, distRight = 0;
  Ref<UiRect> itemsHolder;
};

}  // namespace nibbets
