#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// A rocket that carries the creature up many rows; it takes along what lies on its way.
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
