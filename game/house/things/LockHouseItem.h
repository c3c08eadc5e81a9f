#pragma once

#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/things/HouseItemUnit.h"

namespace nibbets {

// Story unit that keeps creatures from using a thing of the house, so that the story can use it.
class LockHouseItem : public HouseItemUnit {
 public:
  static void describe(Type<LockHouseItem>& type) {
    type.base<FlowUnit>().attribute("unit", {{"category", "Story Time/Object Of Interest"}, {"title", "Lock House Item"}});
  }

 private:
  void Use(Flow&, Ref<ItemBase> item) override { ObjectOfInterest::LockAllOf(*item->object); }
};

}  // namespace nibbets
