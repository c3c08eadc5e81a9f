#pragma once

#include "game/backbone/windows/UIButtonScaler.h"

namespace nibbets::JumperV3 {

// The large arrows pulse until the player has found out what they do.
class UIArrowButtonController : public Component {
 public:
  void onStarted() override;
  static void describe(Type<UIArrowButtonController>&) {}

 private:
  void PlayerMoved();
};

}  // namespace nibbets::JumperV3
