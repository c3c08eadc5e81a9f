/*
 * Stops the button's idle animation at the first accepted tap of the player.
 */
#include "game/minigames/jumper/UIArrowButtonController.h"

#include "game/minigames/jumper/PlayerController.h"

namespace nibbets::JumperV3 {

void UIArrowButtonController::onStarted() { PlayerController::OnMoved.add(this, &UIArrowButtonController::PlayerMoved); }

void UIArrowButtonController::PlayerMoved() {
  // Unsubscribes at once, so later taps do not reach this button again.
  PlayerController::OnMoved.remove(this, &UIArrowButtonController::PlayerMoved);
  const auto scaler = object->get<UIButtonScaler>();
  scaler->idleAnimationEnabled = false;
  scaler->CancelActiveTween(true);
}

}  // namespace nibbets::JumperV3
