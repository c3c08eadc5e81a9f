#pragma once

#include "game/minigames/WheelPartData.h"

namespace nibbets::JumperV3 {

// The boosters that help the creature up the tower. The numbers are indices in the saved amounts: never change them.
enum class Booster { JetPack = 0, Magnet = 1, CoinsGenerator = 2 };

// The pictures of a booster, on leaves, on its button and on the prize wheel.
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
