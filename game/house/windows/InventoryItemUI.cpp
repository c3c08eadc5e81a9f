/*
 * Draws one owned thing and its number. For a currency, `Init` subscribes to `CurrencyManager`,
 * and each update then reads the amount again and redraws number and picture from `currencyName`.
 * Other things keep the sprite they were given and take no part in these updates. The look for an
 * amount of 0 comes only from `UpdateImage`, which runs in `Init` and at each currency update.
 */
#include "game/house/windows/InventoryItemUI.h"

#include "engine/draw/Material.h"
#include "game/backbone/windows/ShownCount.h"
#include "game/house/purse/CurrencyManager.h"

namespace nibbets {
namespace {
constexpr glm::vec2 kCraftedPlace{0, 4};
constexpr glm::vec2 kCraftedSize{190, 190};
}  // namespace

void InventoryItemUI::Init(ItemType type, int siblingIndex, glm::vec2 customSize) {
  if (type == ItemType::Currency) {
    DisableCurrencyUpdate();  // `Init` may be called again, and one handler is enough
    CurrencyManager::OnCurrencyUpdated.add(this, &InventoryItemUI::UpdateCurrency);
  } else {
    itemImage->rect().setAnchoredPosition(kCraftedPlace);
    itemImage->rect().setSizeDelta(kCraftedSize);
    if (itemCountImage) itemCountImage->object->setActive(false);
  }
  if (customSize != glm::vec2(0)) UiRect::of(object)->setSizeDelta(customSize);
  defaultSiblingIndex = siblingIndex;
  itemType = type;
  // Must follow the assignment of `itemType`, because `UpdateImage` leaves everything but
  // currencies alone.
  UpdateImage();
}

void InventoryItemUI::DisableCurrencyUpdate() { CurrencyManager::OnCurrencyUpdated.remove(this, &InventoryItemUI::UpdateCurrency); }

void InventoryItemUI::SetCurrencyName(const std::string& name) {
  currencyName = name;
  if (const auto* look = CurrencyManagerData::GetValue(name)) SetImage(look->sprite);
  SetAmount();
}

void InventoryItemUI::SetColor(glm::vec4 color) {
  for (auto& part : {object->get<Image>(), itemImage, itemCountImage})
    if (part) part->setColour(color);
  if (Text) Text->setColour(color);
}

// A single unit is shown by the picture alone: amounts of 0 and 1 hide the number and its
// background, 2 shows both.
void InventoryItemUI::SetAmount() {
  const int amount = CurrencyManager::Instance->GetCurrencyAmount(currencyName);
  Text->object->setActive(amount > 1);
  if (itemCountImage) itemCountImage->object->setActive(amount > 1);
  Text->setText(ShownCount(amount));
}

void InventoryItemUI::UpdateCurrency() {
  SetAmount();
  UpdateImage();
}

// Does nothing until a known currency name is set. The white for an amount above 0 also replaces a
// colour that `SetColor` gave to `itemImage`.
void InventoryItemUI::UpdateImage() {
  const auto* look = CurrencyManagerData::GetValue(currencyName);
  if (itemType != ItemType::Currency || !look) return;
  const bool empty = CurrencyManager::Instance->GetCurrencyAmount(currencyName) <= 0;
  SetImage(empty ? look->spriteSlot : look->sprite);
  itemImage->setMaterial(empty ? OverlayColorMat : nullptr);
  itemImage->setColour(empty ? emptyColor : glm::vec4(1));
}

void InventoryItemUI::describe(Type<InventoryItemUI>& type) {
  using I = InventoryItemUI;
  type.field("itemImage", &I::itemImage).field("itemCountImage", &I::itemCountImage).field("Text", &I::Text);
  type.field("OverlayColorMat", &I::OverlayColorMat).field("emptyColor", &I::emptyColor);
}

}  // namespace nibbets
