#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// Pulls what lies around the creature, for so many jumps.
class RewardsMagnet : public Component {
 public:
  static constexpr int activeTime = 25;  // rows; the last one ends it
  static constexpr float magnetEffectiveDistance = 50;

  Ref<SceneObject> magnetParticleOnPlayer;
  SoundItem magnetStartSound, magnetInUseSound, magnetEndSound;

  void Use();
  void Expire();
  void AddJumps(int rows);  // also those that are flown
  void onCreated() override;
  void onDestroyed() override;
  static void describe(Type<RewardsMagnet>& type);

 private:
  void OnJump(int) { AddJumps(1); }
  int usedJumps = 0;
  Ref<SoundObject> inUse;
};

}  // namespace nibbets::JumperV3
