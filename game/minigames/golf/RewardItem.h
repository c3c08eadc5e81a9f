#pragma once

#include "game/house/places/CurrencyItem.h"
#include "game/minigames/golf/Reward.h"

namespace nibbets::Golf {

// What can be collected in a level, and whether the level is won without it. It remembers what was collected, since the star
// itself is gone by then.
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
