#pragma once

#include <functional>
#include <string>

#include "services/ads_analytics/AdLocation.h"

namespace nibbets {

// An advertisement that the player watches to get something for it. Nothing else can be touched until it is over.
class RewardedAd {
 public:
  // False when none is to be had; then nothing follows. `place` is counted.
  static bool Watch(const AdLocationKeyword& keyword, const std::string& place, std::function<void(bool completed)> onFinished);
};

}  // namespace nibbets
