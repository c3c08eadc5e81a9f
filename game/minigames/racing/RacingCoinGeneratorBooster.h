#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/racing/IRacingBooster.h"

namespace nibbets::PetsRacing {

// The booster that puts stars on all rafts. It ends after `BOOSTER_TIME_LIMIT` seconds or `BOOSTER_JUMP_LIMIT` hops; the hops of
// all creatures count.
class RacingCoinGeneratorBooster : public Component, public IRacingBooster {
 public:
  static constexpr float BOOSTER_TIME_LIMIT = 10;
  static constexpr int BOOSTER_JUMP_LIMIT = 10;
  SoundItem activationSFX;

  bool Use() override;
  bool IsBoosterActive() override { return activeTimer > 0 && jumpsRemaining > 0; }
  void Disable() override { jumpsRemaining = 0; }
  void Expire() override { --jumpsRemaining; }

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<RacingCoinGeneratorBooster>& type) { type.field("activationSFX", &RacingCoinGeneratorBooster::activationSFX); }

 private:
  float activeTimer = 0;
  int jumpsRemaining = 0;
};

}  // namespace nibbets::PetsRacing
