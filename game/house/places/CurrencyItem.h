#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"

namespace nibbets {

// Names one of the game's currencies, wherever something costs or brings one.
struct CurrencyItem {
  std::string name;
  std::shared_ptr<Sprite> sprite;

  std::shared_ptr<engine::Sprite> Icon();  // that of the table when it has none of its own

  static void describe(Type<CurrencyItem>& type) { type.field("name", &CurrencyItem::name).field("sprite", &CurrencyItem::sprite); }
};

}  // namespace nibbets
