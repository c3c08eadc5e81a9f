#pragma once

#include "engine/motion/Animator.h"
#include "game/minigames/racing/PlatformItem.h"

namespace nibbets::PetsRacing {

// A spring at the front end of a raft, which throws a creature that runs onto it to the next raft of the lane.
class RacingSpring : public PlatformItem {
 public:
  Ref<Animator> animator;
  SoundItem sfx;

  static void describe(Type<RacingSpring>& type) { type.field("animator", &RacingSpring::animator).field("sfx", &RacingSpring::sfx); }

  void SetPlatform(Ref<Platform> platform) override;

 private:
  glm::vec3 PlaceOn(const Platform& platform) const override;
  void OnTouched(Nibbet& nibbet) override;
};

}  // namespace nibbets::PetsRacing
