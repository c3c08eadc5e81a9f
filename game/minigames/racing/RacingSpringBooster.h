#pragma once

#include "game/minigames/racing/IRacingBooster.h"
#include "game/minigames/racing/Platform.h"

namespace nibbets::PetsRacing {

// The booster that puts a spring onto the player's raft.
class RacingSpringBooster : public Component, public IRacingBooster {
 public:
  Ref<SceneObject> prefab;
  SoundItem activationSFX;

  bool Use() override;
  bool IsBoosterActive() override;  // true while the player's raft has a spring
  void Disable() override {}
  void Expire() override {}

  void onStarted() override;
  static void describe(Type<RacingSpringBooster>& type) {
    type.field("prefab", &RacingSpringBooster::prefab).field("activationSFX", &RacingSpringBooster::activationSFX);
  }
};

}  // namespace nibbets::PetsRacing
