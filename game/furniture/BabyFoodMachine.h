#pragma once

#include "game/house/ItemBase.h"

namespace nibbets {

// Makes the bottles of milk for the babies.
class BabyFoodMachine : public ItemBase {
 public:
  void GiveReward() {}  // one more bottle
  int GetActiveBottleCount() const { return activeFoodItems; }
  int activeFoodItems = 0;

  void onCreated() override;
};

}  // namespace nibbets
