#pragma once

#include "game/house/things/ItemManager.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The base of story units that do something with the thing of the house that has a given tag. An unknown tag has no effect.
class HouseItemUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    ObjectInput = valueInput<std::string>("Item Tag");
  }

 protected:
  virtual void Use(Flow& flow, Ref<ItemBase> item) = 0;

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto& items = ItemManager::Instance->activeItemDict;
    const auto found = items.find(ObjectInput(flow));
    if (found != items.end() && found->second) Use(flow, found->second);
    return OnComplete;
  }
  ValueInput<std::string> ObjectInput;
};

}  // namespace nibbets
