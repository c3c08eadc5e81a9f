#pragma once

#include "services/ads_analytics/AdService.h"

namespace nibbets {

// Replaces all networks when a tester asks for it. Its advertisements load in half a second and show a card with two
// buttons.
class TestAdsWrapper : public AdService {
 public:
  TestAdsWrapper() : AdService(SERVICE_TEST_ADS) {}
  static AppConfigAdNetwork GetAdnetworkParameters();

  bool TryInit();  // false, with a line in the log, when there is no card to show
  void Init() override { TryInit(); }
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) override;
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;
  void HidePanelAd(bool show_animation) override;
  void Update() override;
  void EventAdClosed(bool completed) { AdCompleted(completed); }

 private:
  static constexpr int TRIES_LIMIT = 5;
  static constexpr double RandomLoadTime = 0.5;
  void TryShowAd();
  int tries_counter = 0;
  bool try_show_ad = false;
};

}  // namespace nibbets
