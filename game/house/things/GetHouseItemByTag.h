#pragma once

#include "game/house/things/HouseItemUnit.h"

namespace nibbets {

// Story unit that passes the thing of the house with a given tag to the next units.
class GetHouseItemByTag : public HouseItemUnit {
 public:
  void define() override {
    HouseItemUnit::define();
    ItemOutput = valueOutput<Ref<ItemBase>>("ItemBase");
  }
  static void describe(Type<GetHouseItemByTag>& type) {
    type.base<FlowUnit>().attribute("unit", {{"category", "Story Time/Object Of Interest"}, {"title", "Get House Item By Tag"}});
  }

 private:
  void Use(Flow& flow, Ref<ItemBase> item) override { ItemOutput.set(flow, item); }
  ValueOutput<Ref<ItemBase>> ItemOutput;
};

}  // namespace nibbets
