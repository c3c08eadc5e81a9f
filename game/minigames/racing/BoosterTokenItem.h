#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/minigames/racing/PlatformItem.h"

namespace nibbets::PetsRacing {

// A token on a raft; four tokens open the prize wheel. A token counts once it has flown to the bar of tokens.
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
