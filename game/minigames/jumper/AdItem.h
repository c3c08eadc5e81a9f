#pragma once

#include "game/minigames/jumper/IconItem.h"

namespace nibbets::JumperV3 {

// An item that offers boosters for watching an advertisement. The offer opens only when the creature lands on the item's leaf,
// and no longer once the tower is won.
class AdItem : public IconItem {
 public:
  AdItem() : IconItem(PlatformItemType::AdForBooster) {}
  void Init(Ref<GridTile> gridTile) override;
  static void describe(Type<AdItem>& type) { type.base<IconItem>(); }

 private:
  bool Collect(bool playerActivated) override;
};

}  // namespace nibbets::JumperV3
