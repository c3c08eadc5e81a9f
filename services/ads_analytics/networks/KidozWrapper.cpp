/*
 * Runs interstitial and rewarded video ads through the Kidoz SDK. `SetData` chooses the two keys,
 * and `Init` starts the SDK with them, subscribes to its events and enables the service. `LoadAd`
 * and `ShowAd` pass requests on, and the SDK answers through events that lead to `Loaded`,
 * `Failed`, `Started` and `Closed`, shared by both ad types. `completed` carries the result of a
 * show from its start to its close.
 */
#include "services/ads_analytics/networks/KidozWrapper.h"

#include "framework/SDKDebug.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/privacy/PrivacySettings.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

void LogKidoz(const std::string& text) { SDKDebug::Log(SDKDebug::ServiceName::Kidoz, "Kidoz: " + text); }

// Subscribes to an event of the library. The text that comes with the event holds nothing of use and is ignored.
void On(Event<std::string>& event, const char* text, std::function<void()> act) {
  // `act` is moved into the handler and lives as long as it does. `text` is kept as a bare
  // pointer, so it has to outlive the subscription, as the string literals passed below do.
  event.add([text, act = std::move(act)](const std::string&) {
    LogKidoz(text);
    act();
  });
}

}  // namespace

void KidozWrapper::RegisterAdService() { AdServices::Register(std::make_shared<KidozWrapper>()); }

void KidozWrapper::SetData(const AppConfigAdNetwork& data) {
  AdService::SetData(data);
  // Without settings both keys come from a default settings object, so keys from an earlier call
  // do not remain.
  const auto keys = data.settings.value_or(AppConfigAdNetworkSettings());
  const bool isOver = *PrivacySettings::age_over_kids_protection_limit;
  dev_id = isOver ? keys.key1_no_comp : keys.key1;
  token = isOver ? keys.key2_no_comp : keys.key2;
}

void KidozWrapper::Init() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::Kidoz);
  // Both keys are needed. If one is missing, the SDK is not started and the service is not
  // enabled.
  if (dev_id.empty() || token.empty()) return;
  Kidoz::current().init(dev_id, token);
  SubscribeInterstitial();
  SubscribeRewarded();
  LogKidoz("Init");
  state = STATE_ENABLED;
}

// ---- What the library tells

void KidozWrapper::SubscribeInterstitial() {
  auto& events = Kidoz::current().interstitial;
  // An interstitial counts as completed from the moment it opens, so closing it at any time
  // reports `AdCompleted(true)`.
  On(events.opened, "Interstitial ad opened", [this] { Started(kInterstitial, true); });
  On(events.closed, "Interstitial ad closed", [this] { Closed(kInterstitial); });
  On(events.ready, "Interstitial ad loaded", [this] { Loaded(kInterstitial); });
  On(events.failed, "Interstitial ad failed to load", [this] { Failed(kInterstitial, "failedToLoad"); });
  On(events.noOffers, "Interstitial ad no fill", [this] { Failed(kInterstitial, "nofill"); });
}

// A video starts as not completed, and only the `done` event changes that. Started, done, closed
// gives `AdCompleted(true)`; started, closed gives `AdCompleted(false)`. The opened event is only
// logged, because the show is counted from `started`.
void KidozWrapper::SubscribeRewarded() {
  auto& events = Kidoz::current().rewarded;
  On(events.opened, "Rewarded video ad opened", [] {});
  On(events.started, "Rewarded video ad started", [this] { Started(kVideo, false); });
  On(events.done, "Rewarded video ad completed", [this] { completed = true; });
  On(events.closed, "Rewarded video ad closed", [this] { Closed(kVideo); });
  On(events.ready, "Rewarded video loaded", [this] { Loaded(kVideo); });
  On(events.failed, "Rewarded video failed to load", [this] { Failed(kVideo, "failedToLoad"); });
  On(events.noOffers, "Rewarded video no fill", [this] { Failed(kVideo, "nofill"); });
}

void KidozWrapper::Started(const std::string& type, bool completedSoFar) {
  const auto earned = GetImpressionData("Kidoz", type);
  AdStarted();
  completed = completedSoFar;
  // The impression data is optional, and without it the event goes out with a null pointer.
  TrackEvent(EVENT_SHOW, location_showing.get(), type, earned ? &*earned : nullptr, true);
}

// `completed` has to be final by now: unlike the IronSource wrapper, this one does not wait for a
// late reward.
void KidozWrapper::Closed(const std::string& type) {
  AdCompleted(completed);
  TrackEvent(EVENT_FINISHED, location_showing.get(), type, nullptr, true);
}

void KidozWrapper::Loaded(const std::string& type) {
  // Comes before `ReportLoad`, which reads success from the state of the ad.
  SetAdLoaded(nullptr, type);
  ReportLoad(type, "");
  TrackEvent(EVENT_LOADED, location_showing.get(), type, nullptr, true);
}

// Reports the failed load before `SetAdFailedToLoad` counts it, so that the report carries the number of this attempt.
void KidozWrapper::Failed(const std::string& type, const std::string& reason) {
  ReportLoad(type, reason);
  SetAdFailedToLoad(nullptr, type);
}

void KidozWrapper::ReportLoad(const std::string& type, const std::string& reason) {
  // The pointer is null until `LoadAd` has made its first request for this type, and then nothing
  // is reported.
  const auto& ad = type == kVideo ? lastRewardedLoad : lastInterstitialLoad;
  if (ad) KivoPulseListener::TrackAdLoaded(ad->LoadTimeInMS(), ad->state == AdData::STATE_LOADED, reason, ad->attempt, title, ad->type);
}

// ---- What the ad manager asks

bool KidozWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>&) {
  const bool isVideo = ad->type == kVideo;
  // Accepts only an empty ad of the two supported types, and only while the service is not
  // disabled. A refusal leaves the ad unchanged.
  if (state == STATE_DISABLED || ad->state != AdData::STATE_EMPTY || (!isVideo && ad->type != kInterstitial)) return false;
  try {
    LogKidoz(isVideo ? "Load video ad" : "Load interstitial ad");
    ad->SetStartedLoading();
    if (isVideo) {
      // Stored before the SDK is called, so that an event arriving during the call can already be
      // reported with the load time and attempt of this ad.
      lastRewardedLoad = ad;
      Kidoz::current().loadRewarded();
    } else {
      lastInterstitialLoad = ad;
      Kidoz::current().loadInterstitial();
    }
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("Kidoz LoadAd exception: ") + error.what());
    return false;
  }
}

// True means that the SDK was asked to show the ad; the show itself is reported later by
// `Started`.
bool KidozWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  AdService::ShowAd(ad);
  const bool isVideo = ad->type == kVideo;
  if (!isVideo && ad->type != kInterstitial) return false;
  try {
    auto& sdk = Kidoz::current();
    if (!(isVideo ? sdk.isRewardedLoaded() : sdk.isInterstitialLoaded())) return false;
    LogKidoz(isVideo ? "Show video ad" : "Show interstitial ad");
    // A loaded ad is used up by one show, so it is marked as empty at once. The IronSource wrapper
    // does this only when the ad is closed.
    ad->SetEmpty();
    if (isVideo)
      sdk.showRewarded();
    else
      sdk.showInterstitial();
    state = STATE_SHOWING_AD;
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("Kidoz ShowAd exception: ") + error.what());
    return false;
  }
}

// Written by hand, so the versions have to follow any change of the packages.
void KidozPackageVersions::OnPackageVersionAdd() { Add({{"Zelkaro Kidoz", "2.0.1", DateTime(2023, 10, 24)}, {"Kidoz SDK", "8.9.7"}}); }

}  // namespace nibbets
