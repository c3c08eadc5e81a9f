#pragma once

#include "engine/scene/Single.h"
#include "framework/Prelude.h"

namespace nibbets {

class ItemBase;

// Receives every new thing of the house, makes it known by its tag, and puts it in a box if it is still locked.
class ItemKeeper {
 public:
  static inline Single<ItemKeeper> Instance;

  virtual void TakeIn(Ref<ItemBase> item) = 0;

 protected:
  ItemKeeper() = default;
  virtual ~ItemKeeper() = default;
};

}  // namespace nibbets
