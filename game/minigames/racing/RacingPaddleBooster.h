#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/racing/IRacingBooster.h"
#include "game/minigames/racing/Platform.h"

namespace nibbets::PetsRacing {

// The booster that lets the player's creature paddle: its raft becomes faster and pushes the rafts ahead.
class RacingPaddleBooster : public Component, public IRacingBooster {
 public:
  static constexpr float INITIAL_SPEEDUP_TIME = 0.75f;
  static constexpr float BOOSTER_TIME_LIMIT = 5;
  SoundItem activationSFX, endSFX;
  std::vector<SoundItem> paddlingSFX;

  bool Use() override;
  bool IsBoosterActive() override { return isActive; }
  void Disable() override { isActive = false; }
  void Expire() override;

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<RacingPaddleBooster>& type);

 private:
  Routine SpeedUp(Ref<Platform> platform);

  Ref<SoundObject> paddling;
  bool isActive = false;
  float activeTimer = 0;
};

}  // namespace nibbets::PetsRacing
