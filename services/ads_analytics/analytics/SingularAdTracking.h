#pragma once

#include "framework/analytics/AnalyticsHelper.h"

namespace nibbets {

// Reports each advertisement that is shown, and what it earned, to the attribution service.
class SingularAdTracking : public IOnTrackAdImpressionEvent, public IOnTrackAdDayImpressionEvents {
 public:
  static void Register();  // at load time
  Trackers GetTracker() override { return singular; }
  void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                              const ImpressionData* data) override;
  void TrackAdDayImpressionEvents(int days, const std::string& network, const std::string& adType, const std::string& count) override;
};

}  // namespace nibbets
