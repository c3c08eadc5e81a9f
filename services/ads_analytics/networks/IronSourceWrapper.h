#pragma once

#include "engine/core/Async.h"
#include "engine/sdk/ironsource/IronSource.h"
#include "framework/configuration/PackageVersions.h"
#include "services/ads_analytics/AdService.h"

namespace nibbets {

// The network from which most advertisements come. The wrapper tells the library what a child may see, asks it to load
// and to show, and turns its many events into the ad manager's few states.
class IronSourceWrapper : public AdService {
 public:
  IronSourceWrapper() : AdService(SERVICE_IRONSOURCE) {}
  static void RegisterAdService();

  void SetData(const AppConfigAdNetwork& data) override;
  void Init() override;
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) override;
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;
  void HideBannerAd() override;
  void OnApplicationPause(bool paused) override { IronSource::current().onApplicationPause(paused); }
  void Update() override;

 private:
  static constexpr int WAIT_ITERATION_LIMIT = 3;
  void SetAudience();
  void SubscribeInterstitial();
  void SubscribeRewardedVideo();
  void SubscribeBanner();
  bool LoadBanner(const std::shared_ptr<AdData>& ad, const AdPreferences& preferences);
  bool Show(const std::shared_ptr<AdData>& ad, bool isVideo);
  void InterstitialClosed();
  void RewardedVideoClosed();
  void ImpressionReady(const IronSource::Impression& impression);
  // Reports a show for which the library sent no impression data within about a second.
  Async<> TrackShowWithoutImpression(std::string type);
  void ReportLoad(const std::shared_ptr<AdData>& ad, const std::string& reason);
  void Track(const std::string& event, const std::string& type, bool withImpression);

  std::string APP_KEY;
  bool completed = false;
  bool wait_for_reward = false;
  int iteration_count = 0;
  std::string last_shown_ad_type;
  bool impression_success_event_called = false;
  std::optional<ImpressionData> current_impression_data;
  std::shared_ptr<AdData> lastInterstitialLoad, lastRewardedLoad;
};

class IronSourceMediationPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
