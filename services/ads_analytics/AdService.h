#pragma once

#include <memory>
#include <vector>

#include "framework/analytics/ImpressionData.h"
#include "framework/configuration/AppConfigRecords.h"
#include "services/ads_analytics/AdData.h"
#include "services/ads_analytics/AdLocation.h"

namespace nibbets {

class InGameAdUnit;
struct AdShowParameters {
  Ref<InGameAdUnit> in_game_ad_unit;
};

// What all networks of advertisements have in common, seen from the ad manager. Each network derives from it.
class AdService : public Mortal {
 public:
  static constexpr int STATE_DISABLED = 0;
  static constexpr int STATE_ENABLED = 1;
  static constexpr int STATE_SHOWING_AD = 2;

  static constexpr int SERVICE_SUPER_AWESOME = 3;
  static constexpr int SERVICE_KIDOZ = 4;
  static constexpr int SERVICE_IRONSOURCE = 7;
  static constexpr int SERVICE_KIVOADS = 17;
  static constexpr int SERVICE_NO_FILL = 28;
  static constexpr int SERVICE_TEST_ADS = 100;

  static constexpr const char* EVENT_REQUEST = "request";
  static constexpr const char* EVENT_LOADED = "load";
  static constexpr const char* EVENT_SHOW = "show";
  static constexpr const char* EVENT_CLICK = "click";
  static constexpr const char* EVENT_FINISHED = "finished";
  static constexpr float AD_FAILED_TIMEOUT_ANDROID = 5;

  explicit AdService(int service_id);

  int state = STATE_DISABLED;
  std::string title;
  const int service_id;
  std::vector<std::shared_ptr<AdData>> ads;
  std::shared_ptr<AdLocation> location_showing;
  std::shared_ptr<AdData> ad_showing;
  bool ad_started = false;
  bool ad_completed = false;
  int max_interstitial_attempts = -1, max_interstitial_video_attempts = -1, max_rewarded_video_attempts = -1, max_panel_attempts = -1,
      max_banner_attempts = -1, max_in_game_attempts = -1;
  bool test_mode = false;
  std::optional<AppConfigAdImpressionRate> ad_impression_rate;

  virtual void SetData(const AppConfigAdNetwork& data);
  virtual void OnApplicationPause(bool) {}
  virtual std::vector<std::string> GetVersions() { return {}; }
  virtual void Init() {}
  virtual bool LoadAd(const std::shared_ptr<AdData>&, const std::optional<AdPreferences>&) { return true; }
  virtual void HidePanelAd(bool) {}
  virtual void HideBannerAd() {}
  virtual bool ShowAd(const std::shared_ptr<AdData>& ad);
  virtual bool ShowInGameAd(const std::shared_ptr<AdData>& ad, const AdShowParameters& parameters);
  virtual void OnAddInGameAdUnit(Ref<InGameAdUnit>) {}
  virtual void OnRemoveInGameAdUnit(Ref<InGameAdUnit>) {}
  // Ends a show that the network accepted but never put on the screen; the player gets the reward.
  virtual void Update();

  int GetAdState(const std::string* key, const std::string& type) const;  // -1 when there is no such advertisement
  bool CanShowAd() const { return state == STATE_ENABLED; }
  bool TryGetImpressionRate(const std::string& type, double& rate) const;
  // An estimate by type and country, for networks that do not report what an advertisement earned.
  std::optional<ImpressionData> GetImpressionData(const std::string& platform, const std::string& type) const;

 protected:
  static constexpr const char* kInterstitial = AdData::TYPE_INTERSTITIAL;
  static constexpr const char* kVideo = AdData::TYPE_VIDEO;

  // These change all advertisements of the type, or with a `key` only those that have it.
  void SetAdLoaded(const std::string* key, const std::string& type) { ForEach(key, type, &AdData::SetLoaded); }
  void SetAdCached(const std::string* key, const std::string& type) { ForEach(key, type, &AdData::SetCached); }
  void SetAdEmpty(const std::string* key, const std::string& type) { ForEach(key, type, &AdData::SetEmpty); }
  void SetAdFailedToLoad(const std::string* key, const std::string& type) { ForEach(key, type, &AdData::SetFailedToLoad); }
  void AdStarted() { ad_started = true; }
  // A show that lasted longer than `ad_reward_time` counts as completed in any case.
  void AdCompleted(bool completed);
  void TrackEvent(const std::string& event, const AdLocation* location, const std::string& type, const ImpressionData* data, bool toThirdParties);
  void UpdateSessionAdStats(const std::string& event, const std::string& type);

 private:
  void ForEach(const std::string* key, const std::string& type, void (AdData::*change)());
  float ad_failed_timeout = AD_FAILED_TIMEOUT_ANDROID;
  std::int64_t ad_show_start = 0;  // Unix milliseconds
};

}  // namespace nibbets
