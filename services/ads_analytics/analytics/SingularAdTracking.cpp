/*
 * Passes advertisement events on to Singular, with one shared listener for single impressions and
 * for the counts by day. Counts go through SingularWrapper, while earnings go straight to the SDK.
 */
#include "services/ads_analytics/analytics/SingularAdTracking.h"

#include "engine/sdk/singular/Singular.h"
#include "framework/analytics/ImpressionData.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"

namespace nibbets {

void SingularAdTracking::Register() {
  const auto listener = std::make_shared<SingularAdTracking>();
  AnalyticsHelper::onTrackAdDayImpressionEvents->push_back(listener);
  AnalyticsHelper::onTrackAdImpressionEvents->push_back(listener);
}

void SingularAdTracking::TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string&,
                                                const ImpressionData* data) {
  SingularWrapper::TrackAdImpressionEvent(network, adType, count);
  // Without revenue data the impression is still counted above, but no earnings are reported.
  if (!data) return;
  // The values are matched by position, not by name, so their order must stay as it is.
  Singular::current().revenue({data->ad_platform, data->currency, data->value, data->ad_unit_id, data->ad_unit_name, data->impression_id,
                               data->ad_source, data->ad_placement, data->ad_format});
}

void SingularAdTracking::TrackAdDayImpressionEvents(int days, const std::string&, const std::string&, const std::string& count) {
  SingularWrapper::TrackAdFirst24hImpressions(days, count);
}

}  // namespace nibbets
