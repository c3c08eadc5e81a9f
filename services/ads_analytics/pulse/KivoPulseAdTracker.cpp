/*
 * Joins the list of impression trackers in AnalyticsHelper and passes each impression it is given
 * to KivoPulseWrapper, with the current session total from AdServices.
 */
#include "services/ads_analytics/pulse/KivoPulseAdTracker.h"

#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {

void KivoPulseAdTracker::Register() { AnalyticsHelper::onTrackAdImpressionEvents->push_back(std::make_shared<KivoPulseAdTracker>()); }

void KivoPulseAdTracker::TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string&, const std::string& keyword,
                                                const ImpressionData* data) {
  const int shown = AdServices::shown->total;
  // Source, value and currency are known only with impression data; without it the shorter form
  // leaves them out instead of sending zeros.
  if (data)
    KivoPulseWrapper::TrackAdImpression(network, data->ad_source, adType, shown, keyword, data->value, data->currency);
  else
    KivoPulseWrapper::TrackAdImpression(network, adType, shown, keyword);
}

}  // namespace nibbets
