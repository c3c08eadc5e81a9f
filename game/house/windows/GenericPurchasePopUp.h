#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

class TouchInput;

// A speech bubble that stands beside a place in the picture and points at it. A finger beside the bubble closes it.
class GenericPurchasePopUp : public UserInterfaceBase {
 public:
  Ref<UiRect> canvasRect;
  Ref<UiRect> background, backgroundSide, arrow;

  // `overlapSize`: how far it may lie over the place, above or below it, and beside it.
  void UpdatePosition(glm::vec3 viewportPos, glm::vec2 overlapSize, bool overrideDistances);

  static void describe(Type<GenericPurchasePopUp>& type);

 protected:
  // As a window that leaves the one below it open. A bubble that grows or shrinks may be told to shrink: only the last one
  // who asked for it hears of its end.
  void Grow();
  void Shrink(std::function<void()> onClosed);
  bool IsClosable() const { return isMoving() != isOpen() && !isClosingInMotion; }
  static bool IsBeside(const TouchInput& touch);

  SoundItem openCloseSound;
  // Shares of the canvas; nearer to its edges the bubble goes beside the place.
  float distLeft = 0, distRight = 0;
  Ref<UiRect> itemsHolder;

 private:
  bool isClosingInMotion = false;
};

}  // namespace nibbets
