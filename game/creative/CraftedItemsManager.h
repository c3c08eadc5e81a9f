#pragma once

#include <algorithm>
#include <memory>

#include "framework/Prelude.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// A picture or a hat that the player has made.
struct CraftedItemBase {
  int itemID = 0;
  ItemType type = ItemType::Drawing;
  TemplateType drawingTemplate = TemplateType::Picture;
  int houseSpot = -1;     // of a drawing: the frame it hangs in; below 0 for none
  std::string animalKey;  // of a hat: who wears it
};

// Keeps what the player has made.
class CraftedItemsManager : public Component {
 public:
  using Items = std::vector<std::shared_ptr<CraftedItemBase>>;
  static inline Single<CraftedItemsManager> Instance;

  Items craftedItems;

  Items GetAllFreeCraftedItems(ItemType itemType, TemplateType templateType) const {
    Items free;
    for (auto& item : craftedItems) {
      const bool isFree = itemType == ItemType::Hat ? item->animalKey.empty() : item->drawingTemplate == templateType && item->houseSpot < 0;
      if (item->type == itemType && isFree) free.push_back(item);
    }
    return free;
  }
  int GetFreeCraftedItemsCount(ItemType itemType, TemplateType templateType) const {
    return static_cast<int>(GetAllFreeCraftedItems(itemType, templateType).size());
  }
  int CreateDefaultDrawing() {
    int id = 0;
    for (auto& item : craftedItems) id = std::max(id, item->itemID + 1);
    craftedItems.push_back(std::make_shared<CraftedItemBase>(CraftedItemBase{id}));
    return id;
  }

  void onCreated() override { Instance.claim(this); }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
