#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "game/minigames/racing/PlatformItem.h"

namespace nibbets::PetsRacing {

// A star on a raft. The player gets it as soon as their creature touches it.
class Coin : public PlatformItem {
 public:
  Ref<Animator> animator;
  Ref<SpriteRenderer> spriteRend;
  SoundItem pickUpSound;

  void SetPlatform(Ref<Platform> platform) override;
  static void describe(Type<Coin>& type) {
    type.field("animator", &Coin::animator).field("spriteRend", &Coin::spriteRend).field("pickUpSound", &Coin::pickUpSound);
  }

 private:
  void OnTouched(Nibbet& nibbet) override;
  bool collected = false;
};

}  // namespace nibbets::PetsRacing
