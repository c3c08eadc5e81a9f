/*
 * Decides what a touch does: the rocket collects items only during `FlyingUp`, and the active
 * magnet starts a delayed collection of items that can be pulled.
 */
#include "game/minigames/jumper/ItemCollider.h"

#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

void JetpackCollider::Touch(PlatformItem& item) {
  if (GameManager::Instance->player->playerState == PlayerState::FlyingUp) item.OnCollect(false);
}

void MagnetCollider::Touch(PlatformItem& item) {
  if (GameManager::Instance->isMagnetActive && item.CanBePulled()) item.OnCollectDelay();
}

}  // namespace nibbets::JumperV3
