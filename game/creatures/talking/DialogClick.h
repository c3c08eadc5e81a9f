#pragma once

#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

// Tells a creature that its speech bubble was pressed.
class DialogClick : public Component {
 public:
  Event<glm::vec2> onClickEvent;  // with the place on the screen

  void onPressed(glm::vec2 place) override {
    if (TouchControls::Instance && TouchControls::Instance->touchesEnabled()) onClickEvent(place);
  }
};

}  // namespace nibbets
