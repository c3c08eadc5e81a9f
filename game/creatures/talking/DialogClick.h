#pragma once

#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

// Tells a creature that its speech bubble was pressed.
class DialogClick : public Component {
 public:
  Event<> onClickEvent;

  void onPressed() override {
    if (TouchControls::Instance && TouchControls::Instance->touchesEnabled()) onClickEvent();
  }
};

}  // namespace nibbets
