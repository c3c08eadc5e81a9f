#pragma once

#include "game/furniture/SwitchedItem.h"

namespace nibbets {

// A window whose curtains grown-ups draw and open again.
class HouseWindow : public SwitchedItem {
 public:
  HouseWindow() : SwitchedItem(false, 0.7f) {}
  static void describe(Type<HouseWindow>& type) { type.base<SwitchedItem>(); }
};

}  // namespace nibbets
