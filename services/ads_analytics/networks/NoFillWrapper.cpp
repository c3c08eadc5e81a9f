/*
 * Answers a request to show with a refusal, and logs it at most once in ten seconds and ten times
 * for each instance.
 */
#include "services/ads_analytics/networks/NoFillWrapper.h"

namespace nibbets {

bool NoFillWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  if (nextEventAvailableAt >= Time::unscaled() || eventsPerSession >= MAX_EVENTS_PER_SESSION) return false;
  Log::info("NoFillWrapper::ShowAd Tracking event No Fill for '" + ad->ad_location.lock()->keyword.keyword + "' location");
  nextEventAvailableAt = Time::unscaled() + EVENT_TIMEOUT;
  ++eventsPerSession;
  return false;
}

}  // namespace nibbets
