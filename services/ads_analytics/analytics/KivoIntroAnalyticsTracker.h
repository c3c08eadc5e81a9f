#pragma once

#include "framework/analytics/GoogleAnalytics.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

// Starts the count of advertisements over a new player's time, when the maker's logo appears.
class KivoIntroAnalyticsTracker : public Component {
 public:
  void onStarted() override {
    if (*SavedData::first_run) GoogleAnalytics::TrackEvent("Ads Watched Over Time", "Minute 0", "0", 0);
  }
};

}  // namespace nibbets
