#pragma once

#include <functional>
#include <map>
#include <set>

#include "services/ads_analytics/AdService.h"

namespace nibbets {

// Keeps the ad manager from reading its configuration for as long as `ShouldBlock` says so.
class IAdServiceInitBlocker {
 public:
  virtual ~IAdServiceInitBlocker() = default;
  virtual bool ShouldBlock() = 0;
};

// The one ad manager. The game asks it by a keyword whether an advertisement can be shown, and to show one; it keeps
// all networks' advertisements loaded and picks among them.
class AdServices {
 public:
  static constexpr int STATE_DISABLED = 0;
  static constexpr int STATE_LOADING_CONFIG = 1;
  static constexpr int STATE_WAITING_FOR_PRIVACY_SETTINGS = 2;
  static constexpr int STATE_ENABLED = 3;
  static constexpr int STATE_SHOWING_AD = 4;

  // Called once after the show, with whether the player earned the reward; never within the call of `ShowAd`.
  using OnAdFinished = std::function<void(bool success)>;

  static inline StaticEvent<int> OnStateChange;
  static inline StaticEvent<Ref<InGameAdUnit>> OnAddInGameAdUnit, OnRemoveInGameAdUnit;

  static void Init();
  static void Update();  // once a frame
  static void OnApllicationPause(bool paused);
  static int state() { return *_state; }
  static void SetState(int state);

  // With `skipNoFill` only advertisements of real networks count.
  static bool CanShowAd(const AdLocationKeyword& location, bool skipNoFill);
  // False when nothing was shown; then the callback is never called.
  static bool ShowAd(const AdLocationKeyword& location, OnAdFinished callback = {}, const AdShowParameters* parameters = nullptr);
  // While this is false, whatever an advertisement would open is open, or comes to the player in another way.
  static bool RewardedAdsEnabled();
  static void HidePanelAd(bool show_animation);
  static void HideBannerAd();

  static void SetAdLoadPreferences(const AdPreferences& preferences) { ad_load_preferences = preferences; }
  static void SetPanelAdOffset(AdOffset offset) { panel_offset = offset; }
  static AdOffset GetPanelAdOffset() { return *panel_offset; }
  static void AddInitBlocker(std::shared_ptr<IAdServiceInitBlocker> blocker) { initBlockers->push_back(std::move(blocker)); }
  // Each network calls this at load time, before the first scene.
  static void Register(std::shared_ptr<AdService> service) { unintialized_ad_services->push_back(std::move(service)); }

  static void AddInGameAdUnit(Ref<InGameAdUnit> unit);
  static void RemoveInGameAdUnit(Ref<InGameAdUnit> unit);
  static const std::set<Ref<InGameAdUnit>>& GetInGameAdUnits() { return *in_game_ad_units; }

  static void UnlockPrivacyInit();
  static void WaitForPrivacySettings(bool lock_privacy_init);
  static void SetAgeOverKidsProtectionLimit(bool over);
  static void SetDataCollectionConsent(bool consent);
  static void SetUserAge(int age);
  static void PrivacySettingsCollected();

  static std::string GetAdsLog();
  static std::string GetAdsLogForLocation(const std::string& location);
  static void SetupTestAds();
  // Also true while a tester shows an advertisement past the ad manager.
  static bool IsShowing() { return state() == STATE_SHOWING_AD || (*active_service && (*active_service)->state == AdService::STATE_SHOWING_AD); }
  static void SetActiveService(const AdService* service);
  static std::optional<AppConfigAdImpressionRate> GetAdImpressionRate(const std::string& country, int ad_service_id);

  // Advertisements shown in this session.
  struct Shown {
    int interstitials = 0, interstitial_videos = 0, rewarded_videos = 0, playables = 0, in_game_ads = 0;
    int total = 0;
  };
  static inline Static<Shown> shown;
  static bool CountsAsShown(const std::string& type);

  static inline Static<std::vector<std::shared_ptr<AdData>>> unique_ads;
  static inline Static<std::vector<std::shared_ptr<AdService>>> ad_services;
  static inline Static<std::vector<std::shared_ptr<AdLocation>>> ad_locations;
  static inline Static<bool> ad_services_initialized;
  static inline Static<int> next_ad_delay;
  static inline Static<int> forced_location_delay;
  static inline Static<double> forced_ads_timeout;
  static inline Static<double> forced_location_branch_end_timeout;

 private:
  using Locations = std::vector<std::shared_ptr<AdLocation>>;

  static void UpdateShowingTimer(double delta);
  static void FinishShow();
  static void InvokeAdFinishedCallback(bool completed);
  static void PreloadAds(double delta);
  static void ReadAppConfig();
  static void InitNetworks();
  static void AddNetwork(const AppConfigAdNetwork& record);
  static void ReadLocations();
  static void BindAds();
  static void AddNoFillAds();
  static void EndTestAds();
  static bool CanShowForcedAd(const std::string& keyword);
  static bool IsTypeEnabled(const std::string& type);
  static bool IsPaidEdition();
  static Locations SelectLocations(const std::string& keyword);
  static void PickByFillRate(Locations& locations);
  static void PickByNetworkPriority(Locations& locations);
  static bool TryShow(const std::shared_ptr<AdLocation>& location, const OnAdFinished& callback, const AdShowParameters* parameters);

  // The real advertisements, kept here while a tester sees test cards instead.
  struct RealAds {
    std::vector<std::shared_ptr<AdData>> unique_ads;
    Locations ad_locations;
  };
  static inline Static<std::optional<RealAds>> real_ads;
  static inline Static<int> _state;
  static inline Static<std::vector<std::shared_ptr<AdService>>> unintialized_ad_services;
  static inline Static<std::set<Ref<InGameAdUnit>>> in_game_ad_units;
  static inline Static<std::map<std::string, std::vector<int>>> ad_priorities;  // by type: networks that are still to be preferred once
  static inline Static<std::optional<AdPreferences>> ad_load_preferences;
  static inline Static<std::shared_ptr<AdService>> active_service;
  static inline Static<double> adShowingStateTimer;
  static inline Static<AdOffset> panel_offset;
  static inline Static<std::vector<std::shared_ptr<IAdServiceInitBlocker>>> initBlockers;
  static inline Static<OnAdFinished> m_onAdFinishedCallback;
};

}  // namespace nibbets
