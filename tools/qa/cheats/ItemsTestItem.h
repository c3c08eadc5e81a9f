#pragma once

#include "game/house/places/ItemBase.h"
#include "tools/qa/cheats/CheatRow.h"

namespace nibbets {

// The row of a thing of the house, with a button that takes the thing out of its box.
class ItemsTestItem : public CheatRow {
 public:
  Ref<Button> unlockButton;

  void Init(Ref<ItemBase> newItem, const std::string& key);
  void UnlockItem();
  void UpdateButtonColor();
  static void describe(Type<ItemsTestItem>& type);

 private:
  Ref<ItemBase> item;
};

}  // namespace nibbets
