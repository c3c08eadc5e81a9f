#pragma once

#include "engine/scene/Single.h"
#include "framework/Prelude.h"

namespace nibbets {

class ItemBase;

// Takes in every thing that comes into the house: it is found by its tag from then on, or waits in a box.
class ItemKeeper {
 public:
  static inline Single<ItemKeeper> Instance;

  virtual void TakeIn(Ref<ItemBase> item) = 0;

 protected:
  ItemKeeper() = default;
  virtual ~ItemKeeper() = default;
};

}  // namespace nibbets
