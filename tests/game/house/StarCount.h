#pragma once

#include <cmath>

#include "game/house/HouseManager.h"
#include "game/house/purse/CurrencyManager.h"

namespace nibbets {

// The number of stars that fill the bar when the player has had so many rewards from it.
inline int starsFor(int rewards) { return rewards < 4 ? 3 : static_cast<int>(std::floor(83 - 400 / std::sqrt(rewards + 21.0))); }

// All stars that the player has ever had, with those on the floor that did not come from a hidden spot.
inline int allStars() {
  const auto& purse = *CurrencyManager::Instance;
  int stars = purse.GetCurrencyAmount("star");
  for (int i = 0; i < purse.GetRewardCurrencyCollected(); ++i) stars += starsFor(i);
  for (auto& thing : HouseManager::Instance->GetCollectablesData())
    if (thing->key == "star" && thing->id.empty()) stars += thing->amount;
  return stars;
}

}  // namespace nibbets
