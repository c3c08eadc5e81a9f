#pragma once

#include "game/creative/CraftedDrawing.h"
#include "game/creative/CraftedHat.h"

namespace nibbets {

// Keeps what the player has made, from one day to the next: a picture file for each drawing and each hat. Where a drawing
// hangs is known to its frame.
class CraftedItemsManager : public Component {
 public:
  using Item = std::shared_ptr<CraftedItemBase>;
  using Items = std::vector<Item>;
  static inline Single<CraftedItemsManager> Instance;

  Items craftedItems;  // those of earlier days in the order of their files, then the new ones

  // `save`: it is new, and gets its number and its file. Without a disk to write to, it lasts as long as the game runs.
  int AddCraftedItem(Item item, bool save);
  bool DeleteCraftedItem(int itemID);
  int CreateDefaultDrawing();  // for whoever needs one and has none

  Item GetCraftedItem(int itemID) const;  // none when there is none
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
