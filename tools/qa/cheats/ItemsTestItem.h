#pragma once

#include "game/house/places/ItemBase.h"
#include "tools/qa/cheats/CheatRow.h"

namespace nibbets {

// A thing of the house, which testers take out of its box.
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
