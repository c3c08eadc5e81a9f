#pragma once

#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// The corner of the screen whose presses open the console. A press anywhere else starts the count anew.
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
