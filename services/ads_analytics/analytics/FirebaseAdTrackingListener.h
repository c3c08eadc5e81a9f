#pragma once

#include "framework/analytics/AnalyticsHelper.h"
#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// Reports each advertisement that is shown, and what it earned, to the analytics client.
class FirebaseAdTrackingListener : public IOnTrackAdImpressionEvent, public IOnTrackAdDayImpressionEvents {
 public:
  static void Register();  // at load time
  Trackers GetTracker() override { return firebase; }
  void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                              const ImpressionData* data) override;
  void TrackAdDayImpressionEvents(int days, const std::string& network, const std::string& adType, const std::string& count) override;

  // The service knows a fixed list of currencies; all others are reported as dollars.
  static std::string GetFirebaseCurrency(const std::string& currency);
};

class FirebaseAnalyticsPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
