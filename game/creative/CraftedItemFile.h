#pragma once

#include "game/creative/CraftedItemBase.h"

namespace nibbets {

// The name of a crafted item's file. It carries all that is kept of the item besides its picture:
// "ItemBaseDrawing_3_ID_12_0.png" is item 12, a drawing of picture 3 with template 0, and
// "ItemBaseHat_1_ID_4_(0.00, 0.35, -0.10).png" a hat of shape 1 with its place on the head.
class CraftedItemFile {
 public:
  static std::string NameFor(const CraftedItemBase& item);
  // Returns none for a name that `NameFor` would not give.
  static std::shared_ptr<CraftedItemBase> Read(const std::string& path);
};

}  // namespace nibbets
