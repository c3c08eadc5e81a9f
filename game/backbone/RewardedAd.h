#pragma once

#include <functional>
#include <string>

#include "services/ads_analytics/AdLocation.h"

namespace nibbets {

// An advertisement that the player watches for a reward. Until it is over, touches are switched off.
class RewardedAd {
 public:
  // Whether buttons that lead to an advertisement are shown.
  static bool IsOffered();
  // False when there is no advertisement; then `onFinished` is never called. `place` names the button in the analytics.
  static bool Watch(const AdLocationKeyword& keyword, const std::string& place, std::function<void(bool completed)> onFinished);
};

}  // namespace nibbets
