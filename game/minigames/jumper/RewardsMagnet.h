#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// The booster that pulls items around the creature, for `activeTime` rows or until the tower is won.
class RewardsMagnet : public Component {
 public:
  static constexpr int activeTime = 25;  // rows; the magnet ends with the last one
  static constexpr float magnetEffectiveDistance = 50;

  Ref<SceneObject> magnetParticleOnPlayer;
  SoundItem magnetStartSound, magnetInUseSound, magnetEndSound;

  void Use();
  void Expire();
  void AddJumps(int rows);  // rows that the creature has jumped or flown
  void onCreated() override;
  static void describe(Type<RewardsMagnet>& type);

 private:
  void OnJump(int) { AddJumps(1); }
  void SwitchOff();  // ends the hum and the glow
  int usedJumps = 0;
  Ref<SoundObject> inUse;
};

}  // namespace nibbets::JumperV3
