#pragma once

#include "game/minigames/WheelPartData.h"

namespace nibbets::JumperV3 {

// What helps the creature up the tower. The numbers are places in the saved counts.
enum class Booster { JetPack = 0, Magnet = 1, CoinsGenerator = 2 };

// How a booster looks wherever the player meets it.
struct BoosterSprite {
  Booster booster = Booster::JetPack;
  std::shared_ptr<Sprite> sprite, border;

  static void describe(Type<BoosterSprite>& type) {
    type.field("booster", &BoosterSprite::booster).field("sprite", &BoosterSprite::sprite).field("border", &BoosterSprite::border);
  }
};

// A slice of the prize wheel that gives a booster.
struct BoosterWheelPart : WheelPartData {
  Booster booster = Booster::JetPack;

  static void describe(Type<BoosterWheelPart>& type) { type.base<WheelPartData>().field("booster", &BoosterWheelPart::booster); }
};

}  // namespace nibbets::JumperV3
