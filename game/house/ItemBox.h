#pragma once

#include "game/house/ItemBase.h"
#include "game/progression/HatchableBox.h"

namespace nibbets {

// The box in which a thing of the house waits until it is opened.
class ItemBox : public HatchableBox {
 public:
  Ref<ItemBase> item;

  void SetUnlocked();  // remembers that it was opened, and tells everybody
  void Destroy() { destroy(Ref<SceneObject>(object)); }

  static void describe(Type<ItemBox>& type) { type.field("item", &ItemBox::item); }
};

}  // namespace nibbets
