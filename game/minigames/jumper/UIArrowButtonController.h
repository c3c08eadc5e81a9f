#pragma once

#include "game/backbone/windows/UIButtonScaler.h"

namespace nibbets::JumperV3 {

// Lets the large arrow buttons pulse until the player jumps for the first time.
class UIArrowButtonController : public Component {
 public:
  void onStarted() override;
  static void describe(Type<UIArrowButtonController>&) {}

 private:
  void PlayerMoved();
};

}  // namespace nibbets::JumperV3
