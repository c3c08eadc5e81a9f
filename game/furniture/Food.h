#pragma once

#include "game/furniture/FoodSlot.h"
#include "game/house/CollectibleData.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// Something to eat that lies on the floor of the house.
class Food : public ItemBase, public ICollectable {
 public:
  FoodSlot foodSlot;

  void Init(CollectibleRecord record);  // one that was saved
  CollectibleRecord GetData() override { return data; }

 private:
  CollectibleRecord data;
};

}  // namespace nibbets
