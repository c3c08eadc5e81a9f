/*
 * Connects the ad manager to a library with one player for videos and one for interstitials.
 * SetData picks the key and must run before Init, which does nothing more without one; Init then
 * sets up both players and enables the service. LoadAd and ShowAd hand placements to a player, and
 * the outcome comes back through the callback to OnEvent, which changes the state of the
 * advertisement and reports to analytics. The base class's state and the flag completed link the
 * start of a show with its end.
 */
#include "services/ads_analytics/networks/SuperAwesomeWrapper.h"

#include "engine/text/NumberText.h"
#include "framework/SDKDebug.h"
#include "framework/SplitText.h"
#include "framework/analytics/AnalyticsHelper.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/configuration/AppConfig.h"
#include "framework/privacy/PrivacySettings.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

void LogSuperAwesome(const std::string& text) { SDKDebug::Log(SDKDebug::ServiceName::SuperAwesome, "SuperAwesome: " + text); }
std::string NameOf(const std::string& type) { return type == AdData::TYPE_VIDEO ? "Video" : "Interstitial"; }

}  // namespace

void SuperAwesomeWrapper::RegisterAdService() { AdServices::Register(std::make_shared<SuperAwesomeWrapper>()); }

void SuperAwesomeWrapper::SetData(const AppConfigAdNetwork& data) {
  AdService::SetData(data);
  const auto keys = data.settings.value_or(AppConfigAdNetworkSettings());
  // Above the age limit the first key is used, otherwise the second; Placements makes the same
  // choice for the keys of advertisements.
  app_key = *PrivacySettings::age_over_kids_protection_limit ? keys.key1_no_comp : keys.key1;
}

void SuperAwesomeWrapper::Init() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::SuperAwesome);
  LogSuperAwesome("Init");
  // Without a key the state is not set to enabled and no callback is installed.
  if (app_key.empty()) return;
  SuperAwesome::current().init(true);
  SetUp(kInterstitial);
  SetUp(kVideo);
  state = STATE_ENABLED;
}

void SuperAwesomeWrapper::SetUp(const std::string& type) {
  auto& player = PlayerOf(type);
  player.useProductionConfiguration();
  player.setTestMode(false);
  player.setLandscape();
  if (type == kVideo) {
    // Settings may not be there yet; a video then gets no close button, the same as when skipping
    // is off.
    const bool canBeSkipped = AppConfig::settings() && AppConfig::settings()->super_awesome_skipable_ads;
    if (canBeSkipped)
      player.setCloseButtonWithWarning();
    else
      player.setNoCloseButton();
  }
  // The callback keeps a plain pointer to this object, which must therefore outlive its use by the
  // player. The type is copied, since the library reports only placement and event.
  player.setCallback([this, type](int placement, SAEvent event) { OnEvent(type, placement, event); });
}

SuperAwesome::Player& SuperAwesomeWrapper::PlayerOf(const std::string& type) {
  // Each type other than video ends up at the interstitial player, so LoadAd and ShowAd refuse
  // other types before they use it.
  return type == kVideo ? SuperAwesome::current().video() : SuperAwesome::current().interstitial();
}

// Turns the key for the player's age group into numbers, in the order of the key. An entry that is
// not a number becomes 0 and keeps its place: "12;x;34" gives 12, 0, 34. An empty key gives an
// empty list.
std::vector<int> SuperAwesomeWrapper::Placements(const AdData& ad) {
  const auto& key = *PrivacySettings::age_over_kids_protection_limit ? ad.key_no_comp : ad.key;
  std::vector<int> placements;
  if (!key.empty())
    for (auto& entry : Split(key, ';')) placements.push_back(NumberText::tryParse<int>(entry).value_or(0));
  return placements;
}

// ---- What the library tells

void SuperAwesomeWrapper::OnEvent(const std::string& type, int placement, SAEvent event) {
  // The events that end a show count only while one is running. Outside a show they must neither
  // complete anything nor empty an advertisement.
  const bool endsShow = event == SAEvent::FailedToShow || event == SAEvent::Ended || event == SAEvent::Closed;
  if (endsShow && state != STATE_SHOWING_AD) return;
  // Indexed by the number of the event, so the texts must stay in the order of the enumeration.
  static constexpr const char* kWhat[] = {"loaded",         "empty",   "failed to load", "already loaded", "shown",
                                          "failed to show", "clicked", "ended",          "closed"};
  LogSuperAwesome("Event " + NameOf(type) + " ad " + kWhat[static_cast<int>(event)] + " with placement id: " + std::to_string(placement));
  switch (event) {
    case SAEvent::Loaded: return Loaded(type, placement);
    case SAEvent::Empty:
    // The advertisement is emptied first, because ReportLoad reads its state to tell whether
    // loading succeeded.
    case SAEvent::FailedToLoad: SetAdEmpty(nullptr, type); return ReportLoad(placement, event == SAEvent::Empty ? "nofill" : "failedToLoad");
    // Nothing new was loaded, so neither analytics nor the load report hears of it.
    case SAEvent::AlreadyLoaded: return SetAdLoaded(nullptr, type);
    case SAEvent::Shown: return Shown(type);
    case SAEvent::FailedToShow: return AdCompleted(false);
    case SAEvent::Clicked: return Track(EVENT_CLICK, type);
    case SAEvent::Ended:
      // Only noted here: the show itself is completed when the player closes.
      if (type == kVideo) completed = true;
      return;
    case SAEvent::Closed:
      // A video closed before its end passes false, one closed after it true. An interstitial
      // passes true, because Shown has already set the flag.
      AdCompleted(completed);
      Track(EVENT_FINISHED, type);
      return SetAdEmpty(nullptr, type);
  }
}

// Two of the three analytics services count an interstitial when it is loaded, the third one when it is shown.
void SuperAwesomeWrapper::Loaded(const std::string& type, int placement) {
  SetAdLoaded(nullptr, type);
  Track(EVENT_LOADED, type);
  if (type == kInterstitial) {
    const auto earned = GetImpressionData("SuperAwesome", type);
    AnalyticsHelper::TrackAdImpressions(title, EVENT_SHOW, AdLocation::KeywordOf(location_showing.get()), type, earned ? &*earned : nullptr,
                                        firebase | singular);
  }
  ReportLoad(placement, "");
}

void SuperAwesomeWrapper::Shown(const std::string& type) {
  const auto earned = GetImpressionData("SuperAwesome", type);
  const auto* data = earned ? &*earned : nullptr;
  AdStarted();
  // Also clears what the previous show left behind: a video starts as not completed and becomes so
  // at its end.
  completed = type == kInterstitial;
  TrackEvent(EVENT_SHOW, location_showing.get(), type, data, type == kVideo);
  if (type == kInterstitial)
    AnalyticsHelper::TrackAdImpressions(title, EVENT_SHOW, AdLocation::KeywordOf(location_showing.get()), type, data, kivopulse);
}

void SuperAwesomeWrapper::Track(const std::string& event, const std::string& type) { TrackEvent(event, location_showing.get(), type, nullptr, true); }

// The library names only a placement, so the advertisement is found by searching the keys. If
// several list the same placement, the first one is reported; if none does, nothing is.
void SuperAwesomeWrapper::ReportLoad(int placement, const std::string& reason) {
  for (auto& ad : ads) {
    const auto placements = Placements(*ad);
    if (std::find(placements.begin(), placements.end(), placement) == placements.end()) continue;
    return KivoPulseListener::TrackAdLoaded(ad->LoadTimeInMS(), ad->state == AdData::STATE_LOADED, reason, ad->attempt, title, ad->type);
  }
}

// ---- What the ad manager asks

bool SuperAwesomeWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>&) {
  // Only an empty advertisement is loaded, which prevents a second request while one is running or
  // already loaded.
  if (state == STATE_DISABLED || ad->state != AdData::STATE_EMPTY || (ad->type != kInterstitial && ad->type != kVideo)) return false;
  try {
    const auto placements = Placements(*ad);
    // One placement is picked at random for each attempt, so repeated loads can spread over the
    // whole list.
    const int placement = Random::choice(placements);
    LogSuperAwesome("Load " + NameOf(ad->type) + " ad with key: " + std::to_string(placement));
    PlayerOf(ad->type).load(placement);
    // Marked only after the request went through; if load throws, the handler below marks a
    // failure instead.
    ad->SetStartedLoading();
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("SuperAwesome: LoadAd exception: ") + error.what());
    ad->SetFailedToLoad();  // otherwise the ad manager would try again, and log the error, in every frame
    return false;
  }
}

bool SuperAwesomeWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  AdService::ShowAd(ad);
  if (ad->type != kInterstitial && ad->type != kVideo) return false;
  try {
    auto& player = PlayerOf(ad->type);
    const auto placements = Placements(*ad);
    // Takes the first placement in the order of the key that is ready, which need not be the one
    // loaded last: with "12;34" and 34 just loaded, 12 is played if it still has an advertisement.
    const auto ready = std::find_if(placements.begin(), placements.end(), [&](int placement) { return player.hasAd(placement); });
    if (ready == placements.end()) {
      // Nothing is ready after all, so the advertisement is emptied; LoadAd accepts only empty
      // ones.
      ad->SetEmpty();
      return false;
    }
    LogSuperAwesome("Show " + NameOf(ad->type) + " ad with key: " + std::to_string(*ready));
    player.play(*ready);
    // From here on OnEvent lets the ending events through. If play throws, this line is skipped
    // and the state is not set to showing.
    state = STATE_SHOWING_AD;
    return true;
  } catch (const std::exception& error) {
    Log::error(std::string("SuperAwesome: ShowAd exception: ") + error.what());
    return false;
  }
}

void SuperAwesomePackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro SuperAwesome", "2.0.2", DateTime(2023, 10, 24)}, {"SuperAwesome SDK", "9.1.0"}, {"SuperAwesome (Android) SDK", "9.1.0"}});
}

}  // namespace nibbets
