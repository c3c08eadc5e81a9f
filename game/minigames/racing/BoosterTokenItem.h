#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/minigames/racing/PlatformItem.h"

namespace nibbets::PetsRacing {

// One of the four tokens that bring the prize wheel. It counts once it has arrived at its bar.
class BoosterTokenItem : public PlatformItem {
 public:
  Ref<SpriteRenderer> renderer;
  SoundItem pickUpSound;

  static void describe(Type<BoosterTokenItem>& type) {
    type.field("renderer", &BoosterTokenItem::renderer).field("pickUpSound", &BoosterTokenItem::pickUpSound);
  }

 private:
  void OnTouched(Nibbet& nibbet) override;
  bool collected = false;
};

}  // namespace nibbets::PetsRacing
