#pragma once

#include "game/minigames/jumper/Booster.h"
#include "game/minigames/jumper/IconItem.h"

namespace nibbets::JumperV3 {

// A rocket or a magnet on a leaf. When it is collected, it flies to its button; the player has it once it arrives there.
class BoosterItem : public IconItem {
 public:
  BoosterItem() : IconItem(PlatformItemType::Booster) {}
  Booster boosterReward = Booster::JetPack;

  void Init(Ref<GridTile> gridTile) override;
  static void describe(Type<BoosterItem>& type) { type.base<IconItem>(); }

 private:
  bool Collect(bool playerActivated) override;
};

}  // namespace nibbets::JumperV3
