#pragma once

#include "game/creative/CraftedDrawing.h"
#include "game/creative/CraftedHat.h"

namespace nibbets {

// Keeps what the player has made, in a picture file for each drawing and each hat. In which frame a drawing hangs is saved with
// the frame.
class CraftedItemsManager : public Component {
 public:
  using Item = std::shared_ptr<CraftedItemBase>;
  using Items = std::vector<Item>;
  static inline Single<CraftedItemsManager> Instance;

  Items craftedItems;  // saved items in the order of their files, then new ones

  // With `save` the item is new, and gets a number and a file. If the file cannot be written, the item lasts only as long as the
  // game runs.
  int AddCraftedItem(Item item, bool save);
  bool DeleteCraftedItem(int itemID);
  int CreateDefaultDrawing();  // for stories and hints that need a drawing when the player has none

  Item GetCraftedItem(int itemID) const;  // none for an unknown number
  Item GetCraftedItem(ItemType type, int itemID) const;
  std::shared_ptr<CraftedDrawing> GetCraftedItemDrawing(int itemID) const;
  Items& GetAllCraftedItems() { return craftedItems; }
  Items GetAllCraftedItemsOfType(ItemType type) const;
  Items GetAllFreeCraftedItems(ItemType itemType, TemplateType templateType) const;
  int GetFreeCraftedItemsCount(ItemType itemType, TemplateType templateType) const;

  void onCreated() override;

 private:
  template <class Condition>
  Items Select(Condition condition) const;
  void LoadCraftedItems();
  static void SaveCraftedItem(CraftedItemBase& item);
  bool IsIdOccupied(int itemID) const { return GetCraftedItem(itemID) != nullptr; }
  int GetNewId() const;
};

}  // namespace nibbets
