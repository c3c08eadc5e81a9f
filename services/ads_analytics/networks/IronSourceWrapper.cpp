/*
 * Runs interstitial, rewarded video and banner ads through the IronSource SDK. `SetData` picks the
 * app key; `Init` declares the audience, starts the SDK, subscribes to its events and enables the
 * service. `LoadAd` and `ShowAd` make requests whose outcome arrives later in the handlers, which
 * update the ad states and send the analytics events. `Show` clears the fields that belong to a
 * single show, and the handlers fill them again. A rewarded video ends in two steps: the close
 * event starts a short wait, and `Update` then settles the reward.
 */
#include "services/ads_analytics/networks/IronSourceWrapper.h"

#include "framework/SDKDebug.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/privacy/PrivacySettings.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

constexpr const char* kBanner = AdData::TYPE_BANNER;

void LogIronSource(const std::string& text) { SDKDebug::Log(SDKDebug::ServiceName::IronSourceMediation, "IronSource Mediation: " + text); }

// Testers may save the log and pass it on, so the log gets only the last characters of a key: enough to recognise the
// key, too few to use it.
std::string EndOfKey(const std::string& key) { return key.substr(key.size() - std::min<std::size_t>(4, key.size() / 2)); }

IronSource& Sdk() { return IronSource::current(); }

// The values are given by position, so their order has to follow `ImpressionData`. The revenue is
// optional in the SDK's data, and a missing one counts as 0.
ImpressionData Converted(const IronSource::Impression& impression) {
  return {impression.auctionId,          impression.placement,    "IronSource",      impression.network,
          impression.instanceId,         impression.instanceName, impression.adUnit, "USD",
          impression.revenue.value_or(0)};
}

}  // namespace

void IronSourceWrapper::RegisterAdService() { AdServices::Register(std::make_shared<IronSourceWrapper>()); }

void IronSourceWrapper::SetData(const AppConfigAdNetwork& data) {
  AdService::SetData(data);
  // A player over the age limit gets `key1_no_comp`, any other player `key1`. Without settings the
  // key stays as it was, and while it is empty `Init` returns before the service is enabled.
  if (data.settings) APP_KEY = *PrivacySettings::age_over_kids_protection_limit ? data.settings->key1_no_comp : data.settings->key1;
}

// Adds its handlers anew on each call, so it is meant to run once, after `SetData`.
void IronSourceWrapper::Init() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::IronSourceMediation);
  if (APP_KEY.empty()) return;
  const bool isTest = SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::IronSourceMediation);
  if (isTest) Sdk().setMetaData("is_test_suite", "enable");
  // The consent and child flags have to be set before `init`, so that the ad networks behind the
  // SDK start with them.
  SetAudience();
  Sdk().segmentReceived.add([](const std::string& name) { LogIronSource("user's segment is '" + name + "'"); });
  // Added before `init`, so that the event cannot pass before anyone listens.
  if (isTest) Sdk().initialised.add([] { Sdk().launchTestSuite(); });
  Sdk().setSegment(static_cast<std::int64_t>(*SavedData::first_launch_timestamp),
                   {{"newUser", *SavedData::first_run ? "1" : "0"}, {"under3SessionsUser", *SavedData::session_num < 4 ? "1" : "0"}});
  Sdk().init(APP_KEY);
  SubscribeInterstitial();
  SubscribeRewardedVideo();
  SubscribeBanner();
  Sdk().impressionReady.add([this](const IronSource::Impression& impression) { ImpressionReady(impression); });
  Sdk().validateIntegration();
  LogIronSource("Initialized with app key: ..." + EndOfKey(APP_KEY));
  state = STATE_ENABLED;
}

// Consent is passed on only for a player who is over the age limit and has agreed. A player over
// the limit without consent gives consent false and device id opt-out true, but no child flags. A
// child gives the same two values whatever the stored consent says, and the child flags as well.
void IronSourceWrapper::SetAudience() {
  const bool isChild = !*PrivacySettings::age_over_kids_protection_limit;
  const bool hasConsent = *PrivacySettings::consent_to_collect_data;
  const auto set = [](const char* key, bool on) { Sdk().setMetaData(key, on ? "true" : "false"); };
  Sdk().setConsent(!isChild && hasConsent);
  set("do_not_sell", true);
  set("is_child_directed", isChild);
  set("is_deviceid_optout", isChild || !hasConsent);
  set("AdMob_TFCD", isChild);
  set("AdMob_TFUA", isChild);
  // For players over the limit the key is not sent at all, so this code sets no rating limit for
  // them.
  if (isChild) Sdk().setMetaData("AdMob_MaxContentRating", "MAX_AD_CONTENT_RATING_G");
  // This key takes 1 or 0, while the helper `set` writes true or false.
  Sdk().setMetaData("Pangle_COPPA", isChild ? "1" : "0");
  set("EngineAds_COPPA", isChild);
  for (auto* key : {"Vungle_coppa", "InMobi_AgeRestricted", "META_Mixed_Audience", "DT_IsChild", "DT_COPPA", "Mintegral_COPPA"}) set(key, isChild);
}

// Passes the impression data only if the caller wants it and it has arrived, otherwise a null
// pointer. The data stays from `ImpressionReady` until the next `Show`, so the click and finish
// events of a show can carry it too.
void IronSourceWrapper::Track(const std::string& event, const std::string& type, bool withImpression) {
  TrackEvent(event, location_showing.get(), type, withImpression && current_impression_data ? &*current_impression_data : nullptr, true);
}

// Success is read from the state of the ad, so a handler for a loaded ad has to call `SetAdLoaded`
// first. `ad` is null until `LoadAd` has made its first request for that type, and then there is
// nothing to report.
void IronSourceWrapper::ReportLoad(const std::shared_ptr<AdData>& ad, const std::string& reason) {
  if (ad) KivoPulseListener::TrackAdLoaded(ad->LoadTimeInMS(), ad->state == AdData::STATE_LOADED, reason, ad->attempt, title, ad->type);
}

// ---- What the library tells

void IronSourceWrapper::SubscribeInterstitial() {
  auto& events = Sdk().interstitial;
  events.ready.add([this] {
    LogIronSource("Event interstitial ad loaded");
    SetAdLoaded(nullptr, kInterstitial);
    ReportLoad(lastInterstitialLoad, "");
    Track(EVENT_LOADED, kInterstitial, false);
  });
  events.loadFailed.add([this](const IronSource::Error& error) {
    LogIronSource("Event failed to load interstitial ad ");
    SetAdFailedToLoad(nullptr, kInterstitial);
    ReportLoad(lastInterstitialLoad, "failedToLoad_code_" + std::to_string(error.code));
  });
  events.opened.add([this] {
    LogIronSource("Event interstitial ad opened");
    // The show itself is normally reported by `ImpressionReady`; this starts the fallback for the
    // case that no impression data comes.
    TrackShowWithoutImpression(kInterstitial);
  });
  events.shown.add([] { LogIronSource("Event interstitial ad shown successfully"); });
  events.showFailed.add([this](const IronSource::Error&) {
    LogIronSource("Event failed to show interstitial ad");
    SetAdFailedToLoad(nullptr, kInterstitial);
    AdCompleted(false);
  });
  events.clicked.add([this] {
    LogIronSource("Event interstitial ad clicked");
    Track(EVENT_CLICK, kInterstitial, true);
  });
  events.closed.add([this] { InterstitialClosed(); });
}

// An interstitial gives no reward, so closing it counts as completion at once, with no wait in
// `Update`.
void IronSourceWrapper::InterstitialClosed() {
  LogIronSource("Event interstitial ad closed");
  AdCompleted(true);
  Track(EVENT_FINISHED, kInterstitial, true);
  SetAdEmpty(nullptr, kInterstitial);
  // The SDK may no longer hold a video that is still marked as loaded. Marked as empty it can be
  // requested again, since `LoadAd` refuses an ad in any other state.
  if (!Sdk().isRewardedVideoAvailable() && GetAdState(nullptr, kVideo) == AdData::STATE_LOADED) SetAdEmpty(nullptr, kVideo);
}

void IronSourceWrapper::SubscribeRewardedVideo() {
  auto& events = Sdk().rewardedVideo;
  const auto loaded = [this] {
    LogIronSource("Event video ad loaded");
    SetAdLoaded(nullptr, kVideo);
    Track(EVENT_LOADED, kVideo, false);
    ReportLoad(lastRewardedLoad, "");
  };
  // Either event means that a video is there, so both share one handler.
  events.ready.add(loaded);
  events.available.add(loaded);
  events.unavailable.add([this] {
    LogIronSource("Event video ad unavailable");
    ReportLoad(lastRewardedLoad, "adUnavailable");
  });
  events.loadFailed.add([this](const IronSource::Error& error) {
    LogIronSource("Event video ad failed loading\nReason: " + error.text);
    SetAdFailedToLoad(nullptr, kVideo);
    ReportLoad(lastRewardedLoad, "failedToLoad_code_" + std::to_string(error.code));
  });
  events.opened.add([this] {
    LogIronSource("Event video ad opened");
    TrackShowWithoutImpression(kVideo);
  });
  // Only remembers the reward; `Update` acts on it once the close event has set `wait_for_reward`.
  events.rewarded.add([this] {
    LogIronSource("Event video ad gave reward");
    completed = true;
  });
  events.showFailed.add([this](const IronSource::Error&) {
    LogIronSource("Event failed to show video ad");
    SetAdFailedToLoad(nullptr, kVideo);
    AdCompleted(false);
  });
  events.clicked.add([this] {
    LogIronSource("Event video ad clicked");
    Track(EVENT_CLICK, kVideo, true);
  });
  events.closed.add([this] { RewardedVideoClosed(); });
}

// The library may report the reward a few frames after the video was closed, so `Update` decides on the reward.
void IronSourceWrapper::RewardedVideoClosed() {
  LogIronSource("Event video ad closed");
  iteration_count = 0;
  // A reward that came before the close is already in `completed`, and then the next `Update`
  // settles it without waiting.
  wait_for_reward = true;
  // The counterpart of the check in `InterstitialClosed`: an interstitial the SDK no longer holds
  // is freed for a new request.
  if (!Sdk().isInterstitialReady() && GetAdState(nullptr, kInterstitial) == AdData::STATE_LOADED) SetAdEmpty(nullptr, kInterstitial);
}

// Banners take no part in the bookkeeping of a show: their handlers set the load state and report
// clicks, and the last three only write to the log.
void IronSourceWrapper::SubscribeBanner() {
  auto& events = Sdk().banner;
  events.loaded.add([this] {
    LogIronSource("Event banner ad loaded");
    SetAdLoaded(nullptr, kBanner);
  });
  events.loadFailed.add([this](const IronSource::Error&) {
    LogIronSource("Event failed to load banner ad");
    SetAdFailedToLoad(nullptr, kBanner);
  });
  events.clicked.add([this] {
    LogIronSource("Event banner ad clicked");
    Track(EVENT_CLICK, kBanner, true);
  });
  events.presented.add([] { LogIronSource("Event banner ad shown"); });
  events.dismissed.add([] { LogIronSource("Event banner ad closed"); });
  events.leftApplication.add([] { LogIronSource("Event banner ad left application"); });
}

void IronSourceWrapper::ImpressionReady(const IronSource::Impression& impression) {
  LogIronSource("ImpressionSuccessEvent: _impression_data=" + impression.auctionId + ", " + impression.network);
  // Tells a waiting `TrackShowWithoutImpression` to stay silent, so that the show is not reported
  // a second time without data.
  impression_success_event_called = true;
  current_impression_data = Converted(impression);
  Track(EVENT_SHOW, last_shown_ad_type, true);
}

// `type` is taken by value because the coroutine goes on after its caller has returned, when a
// reference could point to a string that is gone.
Async<> IronSourceWrapper::TrackShowWithoutImpression(std::string type) {
  co_await anotherFrame();
  co_await milliseconds(1000);
  // Read only after the wait, which gives the impression data time to arrive. `Show` has cleared
  // the flag for this show.
  if (impression_success_event_called) co_return;
  LogIronSource("tracking shown ad without additional impression data");
  Track(EVENT_SHOW, type, false);
}

// ---- What the ad manager asks

bool IronSourceWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) {
  if (ad->state != AdData::STATE_EMPTY) return false;
  try {
    if (ad->type == kInterstitial || ad->type == kVideo) {
      const bool isVideo = ad->type == kVideo;
      // The SDK may already hold an ad that was not requested here. It is taken over at once,
      // without a new request.
      if (isVideo ? Sdk().isRewardedVideoAvailable() : Sdk().isInterstitialReady()) {
        ad->SetLoaded();
        return true;
      }
      LogIronSource(isVideo ? "Load video ad" : "Load interstitial ad");
      ad->SetStartedLoading();
      if (isVideo) {
        // Remembered before the request, so that an event arriving during the call already finds
        // the ad to report on. The same holds for the interstitial below.
        lastRewardedLoad = ad;
        Sdk().loadRewardedVideo();
      } else {
        lastInterstitialLoad = ad;
        Sdk().loadInterstitial();
      }
      return true;
    }
    if (ad->type == kBanner && preferences) return LoadBanner(ad, *preferences);
    // Reached by a banner without preferences and by types this service does not handle.
    ad->SetFailedToLoad();
  } catch (const std::exception& error) {
    Log::error(std::string("IronSource LoadAd exception: ") + error.what());
  }
  return false;
}

bool IronSourceWrapper::LoadBanner(const std::shared_ptr<AdData>& ad, const AdPreferences& preferences) {
  using Size = IronSource::BannerSize;
  LogIronSource("Load banner ad");
  // Any size other than SMART or LARGE gives the standard banner, just as any position other than
  // TOP gives the bottom.
  auto size = Size::Standard;
  if (preferences.banner_size == BannerSize::SMART) size = Size::Smart;
  if (preferences.banner_size == BannerSize::LARGE) size = Size::Large;
  const auto position = preferences.banner_position == BannerPosition::TOP ? IronSource::BannerPosition::Top : IronSource::BannerPosition::Bottom;
  ad->SetStartedLoading();
  Sdk().loadBanner(size, position);
  // Loading alone must not put the banner on the screen; it stays hidden until `ShowAd` calls
  // `displayBanner`.
  Sdk().hideBanner();
  return true;
}

// True means that the SDK was asked to show the ad, not that it appeared. A failure after that
// comes through the `showFailed` event.
bool IronSourceWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  AdService::ShowAd(ad);
  try {
    if (ad->type == kInterstitial || ad->type == kVideo) return Show(ad, ad->type == kVideo);
    if (ad->type != kBanner) return false;
    LogIronSource("Show banner ad");
    Sdk().displayBanner();
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("IronSource ShowAd exception: ") + error.what());
    return false;
  }
}

bool IronSourceWrapper::Show(const std::shared_ptr<AdData>& ad, bool isVideo) {
  // An ad marked as loaded may be gone from the SDK by now. Marking it as empty allows a new
  // request.
  if (!(isVideo ? Sdk().isRewardedVideoAvailable() : Sdk().isInterstitialReady())) {
    ad->SetEmpty();
    return false;
  }
  // These three fields describe the current show and have to be set before the SDK is called,
  // because its events read and change them. Old impression data would otherwise be sent with the
  // events of this show.
  last_shown_ad_type = ad->type;
  impression_success_event_called = false;
  current_impression_data.reset();
  const auto placement = ad->ad_location.lock()->keyword.keyword;
  LogIronSource(isVideo ? "Show video ad" : "Show interstitial ad");
  if (isVideo) {
    // Clears the reward of the previous video, which would otherwise count for this one.
    completed = false;
    Sdk().showRewardedVideo(placement);
  } else {
    Sdk().showInterstitial(placement);
  }
  state = STATE_SHOWING_AD;
  return true;
}

void IronSourceWrapper::HideBannerAd() {
  LogIronSource("Hide banner ad");
  Sdk().hideBanner();
}

void IronSourceWrapper::Update() {
  AdService::Update();
  if (!wait_for_reward) return;
  // Gives a late reward a few updates to arrive. With the limit of 3 and no reward, four updates
  // raise the count from 0 to 4, and the fifth completes the video as not rewarded. Once
  // `completed` is true, the next update goes straight on.
  if (!completed && iteration_count <= WAIT_ITERATION_LIMIT) {
    ++iteration_count;
    return;
  }
  LogIronSource(std::string("Event video ad gave reward in update: ") + (completed ? "True" : "False"));
  // Without this reset the next update would complete the same video again.
  wait_for_reward = false;
  iteration_count = 0;
  AdCompleted(completed);
  Track(EVENT_FINISHED, kVideo, true);
  SetAdEmpty(nullptr, kVideo);
}

// The versions are written by hand and not read from the libraries, so they have to be changed
// together with the packages.
void IronSourceMediationPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro IronSourceMediation", "2.0.15", DateTime(2023, 12, 11)},
       {"IronSource SDK", "7.5.2"},
       {"AdMob SDK", "22.2.0"},
       {"IS AdMob Adapter", "4.3.39"},
       {"Engine ads SDK", "4.9.1"},
       {"IS engine ads Adapter", "4.3.33"},
       {"Vungle SDK", "7.0.0"},
       {"IS Vungle Adapter", "4.3.22"},
       {"InMobi SDK", "10.5.9"},
       {"IS InMobi Adapter", "4.3.19"}});
}

}  // namespace nibbets
