#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/creative/ItemType.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

class CraftedItemBase;

// Shows one thing that the player owns, and how many of it.
class InventoryItemUI : public Component {
 public:
  Ref<Image> itemImage;
  Ref<Image> itemCountImage;  // lies below the number
  Ref<Label> Text;            // the number
  std::shared_ptr<Material> OverlayColorMat;
  glm::vec4 emptyColor{1};  // colour of a currency of which the player has none
  std::shared_ptr<CraftedItemBase> craftedItem;

  // A `customSize` of 0 keeps the present size. From here on, the number of a currency is updated by itself.
  void Init(ItemType type, int siblingIndex, glm::vec2 customSize);
  void SetCurrencyName(const std::string& name);
  const std::string& GetCurrencyName() const { return currencyName; }
  void SetAmount();
  void SetImage(std::shared_ptr<Sprite> sprite) { itemImage->setSprite(std::move(sprite)); }
  void SetCraftedItemSprite(std::shared_ptr<Sprite> sprite) { SetImage(std::move(sprite)); }
  void SetColor(glm::vec4 color);  // colours all parts of the picture
  int GetDefaultSiblingIndex() const { return defaultSiblingIndex; }
  ItemType GetInventoryItemType() const { return itemType; }
  void DisableCurrencyUpdate();

  static void describe(Type<InventoryItemUI>& type);

 private:
  void UpdateCurrency();
  void UpdateImage();

  ItemType itemType = ItemType::Currency;
  std::string currencyName;
  int defaultSiblingIndex = 0;
};

}  // namespace nibbets
