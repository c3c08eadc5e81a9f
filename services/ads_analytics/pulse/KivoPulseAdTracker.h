#pragma once

#include "framework/analytics/AnalyticsHelper.h"

namespace nibbets {

// Reports each advertisement that is shown to the pulse service.
class KivoPulseAdTracker : public IOnTrackAdImpressionEvent {
 public:
  static void Register();  // at load time
  Trackers GetTracker() override { return kivopulse; }
  // Reports the number of advertisements in this session; `count`, the player's total, is for the other services.
  void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                              const ImpressionData* data) override;
};

}  // namespace nibbets
