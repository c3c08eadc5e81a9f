#pragma once

#include "game/minigames/jumper/IconItem.h"

namespace nibbets::JumperV3 {

// An offer: boosters for watching an advertisement. It opens only when the creature lands on it.
class AdItem : public IconItem {
 public:
  AdItem() : IconItem(PlatformItemType::AdForBooster) {}
  void Init(Ref<GridTile> gridTile) override;
  static void describe(Type<AdItem>& type) { type.base<IconItem>(); }

 private:
  bool Collect(bool playerActivated) override;
};

}  // namespace nibbets::JumperV3
