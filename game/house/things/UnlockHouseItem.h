#pragma once

#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/things/HouseItemUnit.h"

namespace nibbets {

// Story unit that lets creatures use a thing of the house again after `LockHouseItem`.
class UnlockHouseItem : public HouseItemUnit {
 public:
  static void describe(Type<UnlockHouseItem>& type) {
    type.base<FlowUnit>().attribute("unit", {{"category", "Story Time/Object Of Interest"}, {"title", "Unlock House Item"}});
  }

 private:
  void Use(Flow&, Ref<ItemBase> item) override { ObjectOfInterest::UnlockAllOf(*item->object); }
};

}  // namespace nibbets
