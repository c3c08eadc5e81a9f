/*
 * Shows an advertisement for a reward, blocks touches meanwhile and passes the result on to the
 * caller.
 */
#include "game/backbone/RewardedAd.h"

#include <memory>

#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

bool RewardedAd::IsOffered() { return AdServices::state() == AdServices::STATE_ENABLED && AdServices::RewardedAdsEnabled(); }

// The show may end within `ShowAd`. Touches are then already restored and must not be switched off again.
bool RewardedAd::Watch(const AdLocationKeyword& keyword, const std::string& place, std::function<void(bool)> onFinished) {
  // Shared, because the callback can outlive this call and both must see the same flag.
  const auto isOver = std::make_shared<bool>(false);
  const bool wasInReach = TouchControls::Instance->touchesEnabled();
  const bool shows = AdServices::ShowAd(keyword, [isOver, wasInReach, onFinished = std::move(onFinished)](bool completed) {
    *isOver = true;
    // Touches that were off before stay off only while the house is covered; otherwise the player
    // could be left unable to touch anything.
    TouchControls::Instance->EnableTouches(wasInReach || !UIManager::IsHouseCovered());
    onFinished(completed);
  });
  if (!shows) return false;
  AnalyticsWrapper::Firebase_TrackAdLocationEvent(place);
  if (!*isOver) TouchControls::Instance->EnableTouches(false);
  return true;
}

}  // namespace nibbets
