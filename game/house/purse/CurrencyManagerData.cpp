/*
 * Looks up a currency's picture and registers the fields of a table row.
 */
#include "game/house/purse/CurrencyManagerData.h"

namespace nibbets {

std::shared_ptr<engine::Sprite> CurrencyItem::Icon() {
  const auto* data = sprite ? nullptr : CurrencyManagerData::GetValue(name);
  // Keeps the found picture, so later calls skip the table. An unknown name leaves it empty.
  if (data) sprite = data->sprite;
  return sprite;
}

void CurrencyData::describe(Type<CurrencyData>& type) {
  type.field("sprite", &CurrencyData::sprite).field("spriteBorder", &CurrencyData::spriteBorder).field("spriteSlot", &CurrencyData::spriteSlot);
  type.field("alwaysVisibleInInventory", &CurrencyData::alwaysVisibleInInventory).field("recipe", &CurrencyData::recipe);
}

}  // namespace nibbets
