/*
 * Keeps the debug circle under the mouse and, while the left button is down and no jump is
 * running, starts a jump to that point.
 */
#include "game/creatures/bodies/JumpingControllerInputManager.h"

namespace nibbets {

void JumpingControllerInputManager::onFrame() {
  auto place = Camera::main()->screenToWorld({Input::mousePosition(), 0});
  place.z = -1;
  debugCircle->setPosition(place);
  if (controller->isJumping || !Input::isPressed(MouseButton::Left)) return;
  controller->JumpToDynamic(place, 1, JumpLandingType::Any, false, {}, [] { Log::info("groundHit"); });
}

}  // namespace nibbets
