#pragma once

#include "framework/Prelude.h"

namespace nibbets {

class ItemBox;

// A thing of the house that creatures use.
class ItemBase : public Component {
 public:
  std::string itemTag;   // by which it is known; none for what is never locked
  Ref<ItemBox> itemBox;  // in which it waits

  std::string savedataUnlockKey() const { return itemTag + "_unlocked"; }
  static void describe(Type<ItemBase>& type) { type.field("itemTag", &ItemBase::itemTag); }
};

}  // namespace nibbets
