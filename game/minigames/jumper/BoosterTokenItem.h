#pragma once

#include "game/minigames/jumper/IconItem.h"

namespace nibbets::JumperV3 {

// A token that fills a quarter of the bar; a full bar opens the prize wheel.
class BoosterTokenItem : public IconItem {
 public:
  static constexpr float SHARE_OF_BAR = 0.25f;

  BoosterTokenItem() : IconItem(PlatformItemType::BoosterToken) {}
  void Init(Ref<GridTile> gridTile) override;
  static void describe(Type<BoosterTokenItem>& type) { type.base<IconItem>(); }

 private:
  bool Collect(bool playerActivated) override;
};

}  // namespace nibbets::JumperV3
