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

  bool coversHouse() const override { return false; }
  // `overlapSize` says how far the bubble may cover the place: x when it stands above or below the place, y when beside it.
  void UpdatePosition(glm::vec3 viewportPos, glm::vec2 overlapSize, bool overrideDistances);

  static void describe(Type<GenericPurchasePopUp>& type);

 protected:
  // `Grow` leaves the window below the bubble open. `Shrink` may be called while the bubble still grows or shrinks; only the last
  // `onClosed` is then called.
  void Grow();
  void Shrink(std::function<void()> onClosed);
  // Closes and then opens elsewhere, unless another window has taken the place: the two would lie over each other's buttons.
  void ShrinkAndOpen(std::function<void()> open);
  bool IsClosable() const { return isMoving() != isOpen() && !isClosingInMotion; }
  static bool IsTapBeside(const TouchInput& touch);

  SoundItem openCloseSound;
  // Shares of the canvas width. At places that are nearer to the left or right edge, the bubble stands beside the place.
  float distLeft = 0, distRight = 0;
  Ref<UiRect> itemsHolder;

 private:
  bool isClosingInMotion = false;
};

}  // namespace nibbets
