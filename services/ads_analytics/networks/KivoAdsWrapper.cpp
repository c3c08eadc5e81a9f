/*
 * Lets the ad manager load and show the maker's own advertisements through `KivoAds`. A table of
 * kinds pairs each ad type with its calls and events, so the same code serves them all. `Init`
 * sets up the bridge, passes on the configuration, starts the library and subscribes to the
 * events. From then on `LoadAd` and `ShowAd` send requests, and the outcome comes back later
 * through the handlers, which update the ad states and report to analytics. `lastAdData`,
 * `completed` and `state` carry what the handlers need from one step to the next.
 */
#include "services/ads_analytics/networks/KivoAdsWrapper.h"

#include "engine/scene/Templates.h"
#include "framework/ConsoleListener.h"
#include "framework/SDKDebug.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/networks/KivoAds.h"

namespace nibbets {
namespace {

void LogKivoAds(const std::string& text) { SDKDebug::Log(SDKDebug::ServiceName::KivoAds, "KivoAds: " + text); }

}  // namespace

// One kind of advertisement, with the calls and the events that the library has for it.
struct KivoAdsWrapper::Kind {
  using Request = void (KivoAds::*)();
  using Event = StaticEvent<KivoAdsEvent>;

  std::string type;
  std::string name;                // as it appears in the log
  std::vector<std::string> types;  // a loaded advertisement of this kind serves all these types
  // Pointers to methods of `KivoAds`, called on its instance. A panel has neither show nor
  // showCached, so these two may be used only for kinds that fill the screen.
  Request load, show, showCached;
  Event &loaded, &opened, &clicked, &noFill, &error;
  // Pointers, unlike the references above, because some kinds lack these events: a panel has none
  // of them and an interstitial picture has no `completed`.
  Event *closed = nullptr, *completed = nullptr, *cached = nullptr;

  bool FillsScreen() const { return closed != nullptr; }
};

// The table is built once and lives until the program ends. Handlers keep references to its
// entries and `Find` returns pointers into it, so it must stay static and unchanged.
const std::vector<KivoAdsWrapper::Kind>& KivoAdsWrapper::Kinds() {
  using K = KivoAds;
  // Either kind of video can fill a request for the other, so one loaded video marks both types as
  // loaded.
  const std::vector<std::string> videos = {AdData::TYPE_VIDEO, AdData::TYPE_INTERSTITIAL_VIDEO};
  static const std::vector<Kind> all = {
      {AdData::TYPE_INTERSTITIAL,
       "interstitial",
       {AdData::TYPE_INTERSTITIAL},
       &K::LoadInterstitial,
       &K::ShowInterstitial,
       &K::ShowCachedInterstitial,
       K::OnInterstitialLoaded,
       K::OnInterstitialOpened,
       K::OnInterstitialClicked,
       K::OnInterstitialNoFill,
       K::OnInterstitialError,
       &K::OnInterstitialClosed,
       nullptr,
       &K::OnInterstitialCached},
      {AdData::TYPE_INTERSTITIAL_VIDEO, "interstitial video", videos, &K::LoadInterstitialVideo, &K::ShowInterstitialVideo,
       &K::ShowCachedInterstitialVideo, K::OnInterstitialVideoLoaded, K::OnInterstitialVideoOpened, K::OnInterstitialVideoClicked,
       K::OnInterstitialVideoNoFill, K::OnInterstitialVideoError, &K::OnInterstitialVideoClosed, &K::OnInterstitialVideoCompleted,
       &K::OnInterstitialVideoCached},
      {AdData::TYPE_VIDEO, "video", videos, &K::LoadRewardedVideo, &K::ShowRewardedVideo, &K::ShowCachedRewardedVideo, K::OnRewardedVideoLoaded,
       K::OnRewardedVideoOpened, K::OnRewardedVideoClicked, K::OnRewardedVideoNoFill, K::OnRewardedVideoError, &K::OnRewardedVideoClosed,
       &K::OnRewardedVideoCompleted, &K::OnRewardedVideoCached},
      {AdData::TYPE_PLAYABLE,
       "playable",
       {AdData::TYPE_PLAYABLE},
       &K::LoadPlayable,
       &K::ShowPlayable,
       &K::ShowCachedPlayable,
       K::OnPlayableLoaded,
       K::OnPlayableOpened,
       K::OnPlayableClicked,
       K::OnPlayableNoFill,
       K::OnPlayableError,
       &K::OnPlayableClosed,
       &K::OnPlayableCompleted,
       &K::OnPlayableCached},
      {AdData::TYPE_PANEL,
       "panel",
       {AdData::TYPE_PANEL},
       &K::LoadPanel,
       nullptr,
       nullptr,
       K::OnPanelLoaded,
       K::OnPanelShow,
       K::OnPanelClick,
       K::OnPanelNoFill,
       K::OnPanelError}};
  return all;
}

const KivoAdsWrapper::Kind* KivoAdsWrapper::Find(const std::string& type) {
  for (auto& kind : Kinds())
    if (kind.type == type) return &kind;
  return nullptr;
}

// ---- Start

KivoAdsWrapper::KivoAdsWrapper() : AdService(SERVICE_KIVOADS) {
  // Added at construction, before `Init`, so that messages which the library writes while it
  // starts can already reach the log.
  KivoAds::OnLoggedNativeMessage.add(
      [](const KivoAdsEvent& event) { SDKDebug::Log(SDKDebug::ServiceName::KivoAds, "KivoAds (native): " + event.data); });
}

void KivoAdsWrapper::RegisterAdService() { AdServices::Register(std::make_shared<KivoAdsWrapper>()); }

void KivoAdsWrapper::Init() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::KivoAds);
  // Leaves `state` as it was, so the service does not become enabled.
  if (!KivoAds::instance) return Log::warning("KivoAds: there is no object that could hear of the maker's own advertisements");
  auto& front = *KivoAds::instance;
  // Comes first because settings sent before the bridge is connected would be dropped.
  front.InitNativeBridge();
  Configure(front);
  front.initSharedData(shared_data_name);
  front.Init();
  // The handlers capture this wrapper and are not removed here, so the wrapper must outlive the
  // events and `Init` should run only once.
  for (auto& kind : Kinds()) Subscribe(kind);
  if (*SavedData::first_run) front.TrackInstall();
  LogKivoAds("Initialization sucessful");
  // Not awaited: the tries for the console tab go on while the service is already enabled.
  AddDebugConsoleTab(5);
  state = STATE_ENABLED;
}

void KivoAdsWrapper::Configure(KivoAds& front) {
  // A copy, so that turning debug mode on below does not change the shared configuration.
  auto settings = *AppConfig::settings();
  // Test mode can only switch debugging on; a configuration that already enables it stays as it
  // is.
  settings.kivo_ads_debug_enabled |= SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoAds);
#define SETTING(operation, type, member) front.operation(settings.member);
  KIVO_ADS_SETTINGS(SETTING)
#undef SETTING
}

// Tries again each second, because the console may be created after the first advertisements.
Async<> KivoAdsWrapper::AddDebugConsoleTab(int attempts) {
  // Stops at the first success. With 5 attempts and no console it gives up after five tries and
  // about five seconds.
  for (; attempts > 0 && !ConsoleListener::AddPage("KivoAds", "qa/DebugConsole_ContentKivoAds"); --attempts) co_await milliseconds(1000);
}

// ---- What the library tells

void KivoAdsWrapper::Subscribe(const Kind& kind) {
  // Joins the log line and the action. The line is put together once, when subscribing, as in
  // "Event video ad loaded".
  const auto on = [&](Kind::Event& event, const std::string& what, std::function<void()> act) {
    event.add([line = "Event " + kind.name + " ad " + what, act = std::move(act)](const KivoAdsEvent&) {
      LogKivoAds(line);
      act();
    });
  };
  on(kind.loaded, "loaded", [this, &kind] { Loaded(kind); });
  on(kind.opened, kind.FillsScreen() ? "opened" : "show", [this, &kind] { Opened(kind); });
  on(kind.clicked, kind.FillsScreen() ? "clicked" : "click", [this, &kind] { Track(EVENT_CLICK, kind.type); });
  on(kind.noFill, "no fill", [this, &kind] { NoFill(kind); });
  // Panels leave here, so the null `closed` and `cached` pointers below are not followed for them.
  if (!kind.FillsScreen()) return on(kind.error, "error", [this, &kind] { TrackKivopulseAdLoadEvent(kind.type, "error"); });
  // Added without the helper because `Failed` needs the text of the event, which the helper does
  // not pass on.
  kind.error.add([this, &kind](const KivoAdsEvent& event) { Failed(kind, event.data); });
  on(*kind.closed, "closed", [this, &kind] { Closed(kind); });
  // Only remembers the end; `Closed` passes it on. A video closed without this event is reported
  // as not completed.
  if (kind.completed) on(*kind.completed, "completed", [this] { completed = true; });
  on(*kind.cached, "cached", [this, &kind] {
    for (auto& type : kind.types) SetAdCached(nullptr, type);
  });
}

void KivoAdsWrapper::Loaded(const Kind& kind) {
  for (auto& type : kind.types) SetAdLoaded(nullptr, type);
  Track(EVENT_LOADED, kind.type);
  TrackKivopulseAdLoadEvent(kind.type);
}

void KivoAdsWrapper::Opened(const Kind& kind) {
  const auto earned = GetImpressionData("KivoAds", kind.type);
  if (kind.FillsScreen()) {
    AdStarted();
    // An interstitial picture has no end to wait for, so it counts as completed as soon as it opens.
    completed = kind.type == AdData::TYPE_INTERSTITIAL;
  }
  Track(EVENT_SHOW, kind.type, earned ? &*earned : nullptr);
}

void KivoAdsWrapper::Closed(const Kind& kind) {
  AdCompleted(completed);
  Track(EVENT_FINISHED, kind.type);
}

void KivoAdsWrapper::NoFill(const Kind& kind) {
  SetAdEmpty(nullptr, kind.type);
  TrackKivopulseAdLoadEvent(kind.type, "nofill");
}

// An error may answer a load or a show. Only an error of the type that is being shown ends the show.
void KivoAdsWrapper::Failed(const Kind& kind, const std::string& message) {
  LogKivoAds("Event " + kind.name + " ad error with message: " + message);
  const bool isShowing = state == STATE_SHOWING_AD && ad_showing && ad_showing->type == kind.type;
  // A message that contains TIMEOUT_ERROR leaves the show running; the failure is still tracked
  // below.
  if (isShowing && message.find("TIMEOUT_ERROR") == std::string::npos) AdCompleted(false);
  TrackKivopulseAdLoadEvent(kind.type, message);
}

void KivoAdsWrapper::Track(const std::string& event, const std::string& type, const ImpressionData* data) {
  TrackEvent(event, location_showing.get(), type, data, true);
}

void KivoAdsWrapper::TrackKivopulseAdLoadEvent(const std::string& type, const std::string& reason) {
  const auto& ad = lastAdData[type];
  // Nothing is sent for a type that `LoadAd` has not stored an ad for, since the load time and the
  // attempt come from that ad.
  if (ad) KivoPulseListener::TrackAdLoaded(ad->LoadTimeInMS(), ad->state == AdData::STATE_LOADED, reason, ad->attempt, title, ad->type);
}

// ---- What the ad manager asks

bool KivoAdsWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>&) {
  if (state == STATE_DISABLED || ad->state != AdData::STATE_EMPTY) return false;
  // Stored before the request, because the handlers look up the ad by type when they report the
  // outcome.
  lastAdData[ad->type] = ad;
  const auto* kind = Find(ad->type);
  if (!kind) return false;
  try {
    LogKivoAds("Load " + kind->name + " ad");
    ad->SetStartedLoading();
    (*KivoAds::instance.*kind->load)();
    // True means only that the request was made; whether an ad arrives is told later by the
    // loaded, no fill or error event.
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("KivoAds LoadAd exception: ") + error.what());
    return false;
  }
}

bool KivoAdsWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  // Read before the base class handles the ad, so the choice rests on the state in which the ad
  // was passed in. A loaded ad takes precedence over a cached one.
  const bool fromCache = ad->state != AdData::STATE_LOADED && ad->is_ad_cached;
  AdService::ShowAd(ad);
  const auto* kind = Find(ad->type);
  if (!kind) return false;
  try {
    LogKivoAds("Show " + kind->name + " ad");
    if (kind->FillsScreen()) {
      // Set before the request, so that an error raised during the call is already seen by
      // `Failed` as an error of a running show. The catch below sets it back.
      state = STATE_SHOWING_AD;
      Show(*kind, ad, fromCache);
      return true;
    }
    KivoAds::instance->ShowPanel(true);
  } catch (const std::exception& error) {
    Log::error(std::string("KivoAds ShowAd exception: ") + error.what());
    state = STATE_ENABLED;
  }
  return false;  // A panel appears beside the running game, so the ad manager must not enter STATE_SHOWING_AD.
}

void KivoAdsWrapper::Show(const Kind& kind, const std::shared_ptr<AdData>& ad, bool fromCache) {
  // The cached call leaves the loaded states alone, since it does not use up a loaded ad.
  if (fromCache) return (*KivoAds::instance.*kind.showCached)();
  if (kind.type == AdData::TYPE_INTERSTITIAL) {
    ad->SetEmpty();
  } else {
    // One loaded video serves both video types, so showing it has to empty both; otherwise the
    // other type would still count as loaded.
    for (auto& type : kind.types) SetAdEmpty(nullptr, type);
  }
  (*KivoAds::instance.*kind.show)();
}

void KivoAdsWrapper::HidePanelAd(bool show_animation) {
  LogKivoAds("Hide panel ad");
  if (KivoAds::instance) KivoAds::instance->HidePanel(show_animation);
}

void KivoAdsPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro KivoAds", "2.0.10", DateTime(2023, 11, 17)}, {"Google Exoplayer SDK", "2.12.1"}, {"Android GIF Drawable", "1.2.24"}});
}

}  // namespace nibbets
