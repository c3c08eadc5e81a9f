#pragma once

#include "game/house/places/CurrencyItem.h"
#include "game/minigames/golf/Reward.h"

namespace nibbets::Golf {

// A star of a level, and whether the level can be won without it. `wasCollected` is kept here, since the star itself is
// destroyed after it was collected.
struct RewardItem {
  CurrencyItem currencyItem;
  bool mustCollect = true;
  Ref<Reward> reward;
  bool wasCollected = false;

  static void describe(Type<RewardItem>& type) {
    type.field("currencyItem", &RewardItem::currencyItem).field("mustCollect", &RewardItem::mustCollect).field("reward", &RewardItem::reward);
  }
};

}  // namespace nibbets::Golf
