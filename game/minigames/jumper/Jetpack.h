#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// The booster that carries the creature up many rows on a rocket. Items on the way are collected.
class Jetpack : public Component {
 public:
  static constexpr int rowsToFly = 25;

  Ref<SceneObject> rocketOnPlayer;
  Ref<ParticleSystem> jetpackParticleOnPlayer;
  SoundItem rocketStartSound, rocketInUseSound, rocketEndSound;

  void Use();
  void Expire();
  void onCreated() override;
  static void describe(Type<Jetpack>& type);

 private:
  Ref<SoundObject> inUse;
  Tween wobble;
};

}  // namespace nibbets::JumperV3
