#pragma once

#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// Counts the presses on the corner of the screen that opens the console. A press anywhere else resets the count.
class ActionButton : public Component {
 public:
  static inline Static<int> actions_couted;
  void onStarted() override { actions_couted = 0; }
  void onFrame() override;
};

// Keeps a button of the console narrow on upright screens.
class ButtonResize : public Component {
 public:
  void onEnabled() override;
};

}  // namespace nibbets
