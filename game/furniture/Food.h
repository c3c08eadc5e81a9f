#pragma once

#include "game/house/ICollectable.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// Something to eat that lies on the floor of the house.
class Food : public ItemBase, public ICollectable {
 public:
  std::shared_ptr<CollectibleData> data = std::make_shared<CollectibleData>();
  std::shared_ptr<CollectibleData> GetData() override { return data; }
};

}  // namespace nibbets
