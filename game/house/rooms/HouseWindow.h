#pragma once

#include "game/furniture/SwitchedItem.h"

namespace nibbets {

// A window of the house whose curtains adult creatures close and open.
class HouseWindow : public SwitchedItem {
 public:
  HouseWindow() : SwitchedItem(false, 0.7f) {}
  static void describe(Type<HouseWindow>& type) { type.base<SwitchedItem>(); }
};

}  // namespace nibbets
