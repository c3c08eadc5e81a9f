#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The first creature shows a new player the door of the first mini-game.
class TutorialAIS : public Component {
 public:
  // Where the player may drop it meanwhile.
  static constexpr bool itemDragInEnabled = false;
  static constexpr bool doorDragInEnabled = true;
};

}  // namespace nibbets
