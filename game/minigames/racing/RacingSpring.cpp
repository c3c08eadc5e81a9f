/*
 * Places a spring on a raft, tells the raft about it, and makes a creature that touches it jump
 * forward.
 */
#include "game/minigames/racing/RacingSpring.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets::PetsRacing {

void RacingSpring::SetPlatform(Ref<Platform> platform) {
  PlatformItem::SetPlatform(platform);
  platform->PutSpring();
}

// One unit short of the front edge: with a half length of 4, x is 3.
glm::vec3 RacingSpring::PlaceOn(const Platform& platform) const { return {platform.GetWalkableExtents() - 1, platform.GetYOffset(), -0.1f}; }

void RacingSpring::OnTouched(Nibbet& nibbet) {
  if (nibbet.IsFinished()) return;
  SoundManager::Play(&sfx);
  animator->setTrigger("Activate");
  nibbet.TryJumpForward();
}

}  // namespace nibbets::PetsRacing
