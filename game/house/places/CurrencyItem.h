#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"

namespace nibbets {

// Names one of the game's currencies, for everything that costs or gives some.
struct CurrencyItem {
  std::string name;
  std::shared_ptr<Sprite> sprite;

  std::shared_ptr<engine::Sprite> Icon();  // `sprite`, or the currency table's picture when that is empty

  static void describe(Type<CurrencyItem>& type) { type.field("name", &CurrencyItem::name).field("sprite", &CurrencyItem::sprite); }
};

}  // namespace nibbets
