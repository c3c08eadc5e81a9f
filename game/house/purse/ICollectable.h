#pragma once

#include <memory>

#include "game/house/purse/CollectibleData.h"

namespace nibbets {

// Something on the floor of the house that the player can take away.
class ICollectable {
 public:
  virtual ~ICollectable() = default;
  virtual std::shared_ptr<CollectibleData> GetData() = 0;
};

}  // namespace nibbets
