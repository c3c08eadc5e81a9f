#pragma once

#include "game/house/things/HouseItemUnit.h"

namespace nibbets {

// Finds a thing of the house for the units behind it.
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
