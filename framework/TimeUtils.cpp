/*
 * Both functions clamp the engine's unscaled frame time to a range above zero and differ only in
 * the upper limit.
 */
#include "framework/TimeUtils.h"

#include <algorithm>
#include <limits>

#include "engine/core/Time.h"
#include "framework/configuration/AppConfig.h"

namespace nibbets {
namespace {
constexpr float kSmallest = std::numeric_limits<float>::denorm_min();
constexpr float kCapWithoutConfiguration = 5;
}  // namespace

float TimeUtils::capped_unscaled_delta_time() { return std::clamp(Time::unscaledDelta(), kSmallest, std::max(Time::maximumDelta(), kSmallest)); }

float TimeUtils::unscaled_delta_time() {
  const float cap = AppConfig::settings() ? AppConfig::settings()->unscaled_delta_time_cap : kCapWithoutConfiguration;
  // The inner maximum keeps the upper bound from falling below the lower one, for which std::clamp
  // is undefined.
  return std::clamp(Time::unscaledDelta(), kSmallest, std::max(cap, kSmallest));
}

}  // namespace nibbets
