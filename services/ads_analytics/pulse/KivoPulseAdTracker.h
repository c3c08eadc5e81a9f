#pragma once

#include "framework/analytics/AnalyticsHelper.h"

namespace nibbets {

// Tells the pulse service of each advertisement that is shown.
class KivoPulseAdTracker : public IOnTrackAdImpressionEvent {
 public:
  static void Register();  // at load time
  Trackers GetTracker() override { return kivopulse; }
  // The count is that of this session, not the player's that others are told.
  void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                              const ImpressionData* data) override;
};

}  // namespace nibbets
