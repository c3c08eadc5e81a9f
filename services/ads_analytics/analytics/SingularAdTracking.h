#pragma once

#include "framework/analytics/AnalyticsHelper.h"

namespace nibbets {

// Tells the attribution service of each advertisement that is shown, and what it earned.
class SingularAdTracking : public IOnTrackAdImpressionEvent, public IOnTrackAdDayImpressionEvents {
 public:
  static void Register();  // at load time
  Trackers GetTracker() override { return singular; }
  void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                              const ImpressionData* data) override;
  void TrackAdDayImpressionEvents(int days, const std::string& network, const std::string& adType, const std::string& count) override;
};

}  // namespace nibbets
