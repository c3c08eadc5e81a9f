/*
 * Runs all advertisements through one state that is shared statically and moved on by Update.
 * While the configuration loads, or the privacy answers are awaited, Update tries ReadAppConfig,
 * which starts the networks, reads the places and binds each advertisement to its network. In
 * STATE_ENABLED it preloads advertisements, and ShowAd picks a candidate for a place and moves to
 * STATE_SHOWING_AD. The show ends when the network leaves its own showing state or a timer runs
 * out, and the callback of the game then gets the result.
 */
#include "services/ads_analytics/AdServices.h"

#include "engine/audio/Listener.h"
#include "engine/text/TextTools.h"
#include "framework/SplitText.h"
#include "framework/TimeUtils.h"
#include "framework/configuration/AppConfig.h"
#include "framework/privacy/PrivacySettings.h"
#include "services/ads_analytics/InGameAdUnit.h"
#include "services/ads_analytics/networks/NoFillWrapper.h"
#include "services/ads_analytics/networks/TestAdsWrapper.h"

namespace nibbets {
namespace {

constexpr double kLongestShow = 60;

std::string YesNo(bool flag) { return flag ? "True" : "False"; }

// The tags colour the mark in rich text; a failed advertisement and an empty one both get the red
// minus.
const char* MarkOf(const AdData& ad) {
  if (ad.state == AdData::STATE_LOADING) return "?";
  return ad.state == AdData::STATE_LOADED ? "<color=green>+</color>" : "<color=red>-</color>";
}

}  // namespace

// Leaving STATE_SHOWING_AD always answers the callback of the show. The state changes only after that, so that the
// callback cannot start another advertisement.
void AdServices::SetState(int state) {
  if (*_state == state) return;
  if (*_state == STATE_SHOWING_AD) {
    // Reports false only if the show is cut short, because FinishShow has already taken the
    // callback away and answered it with the real result.
    InvokeAdFinishedCallback(false);
    active_service = nullptr;
    // The callback may itself have set this state, and listeners must not hear of it twice.
    if (*_state == state) return;
  }
  _state = state;
  OnStateChange(state);
}

void AdServices::Init() {
  forced_ads_timeout = 0;
  forced_location_branch_end_timeout = 0;
  // These delays hold until ReadAppConfig puts the configured ones in their place.
  next_ad_delay = 90;
  forced_location_delay = 600;
  // WaitForPrivacySettings may have been called before Init, and that wait must not be lost.
  if (state() != STATE_WAITING_FOR_PRIVACY_SETTINGS) SetState(STATE_LOADING_CONFIG);
}

void AdServices::OnApllicationPause(bool paused) {
  for (auto& service : *ad_services) service->OnApplicationPause(paused);
}

// ---- Each frame

void AdServices::Update() {
  const double delta = TimeUtils::capped_unscaled_delta_time();
  *forced_ads_timeout -= delta;
  *forced_location_branch_end_timeout -= delta;
  // Silences the game during a show. The volume is written each frame, so a different value set on
  // the listener elsewhere does not last.
  Listener::setVolume(*active_service && (*active_service)->state == AdService::STATE_SHOWING_AD ? 0 : 1);
  if (state() != STATE_DISABLED && state() != STATE_LOADING_CONFIG) {
    // A copy, so that a service may change the list during its update without breaking the loop.
    const auto services = *ad_services;
    for (auto& service : services) guarded([&] { service->Update(); }, [&] { return "ad service " + service->title; });
  }
  UpdateShowingTimer(delta);
  switch (state()) {
    case STATE_DISABLED: return;
    case STATE_LOADING_CONFIG:
      if (AppConfig::state() == AppConfig::STATE_LOADED) ReadAppConfig();
      return;
    case STATE_WAITING_FOR_PRIVACY_SETTINGS:
      // Networks start with the player's age and consent, so the configuration alone is not enough
      // here: the answers must be in and the lock released.
      if (AppConfig::state() == AppConfig::STATE_LOADED && *PrivacySettings::is_privacy_settings_collected &&
          !*PrivacySettings::is_privacy_init_locked)
        ReadAppConfig();
      return;
    case STATE_ENABLED: return PreloadAds(delta);
    default:
      // AdService::AdCompleted moves the service out of its showing state, and this check picks
      // that up. A show without an active service ends here as well.
      if (!*active_service || (*active_service)->state != AdService::STATE_SHOWING_AD) FinishShow();
  }
}

// Ends a show after `kLongestShow` seconds: a network that never reports its end must not block the game.
void AdServices::UpdateShowingTimer(double delta) {
  // A timer of 0 means that none is running. The first frame of a show sets it to the full length,
  // and the countdown begins with the next one. When it runs out, SetState answers the callback
  // with false.
  if (state() != STATE_SHOWING_AD) {
    adShowingStateTimer = 0;
  } else if (*adShowingStateTimer <= 0) {
    adShowingStateTimer = kLongestShow;
  } else {
    *adShowingStateTimer -= delta;
    if (*adShowingStateTimer <= 0) SetState(STATE_ENABLED);
  }
}

void AdServices::FinishShow() {
  // Each show pushes the next forced one back but never brings it nearer: with a delay of 90, a
  // timeout of -20 becomes 90 and one of 200 stays.
  forced_ads_timeout = std::max<double>(*forced_ads_timeout, *next_ad_delay);
  InvokeAdFinishedCallback(*active_service && (*active_service)->ad_completed);
  if (state() == STATE_SHOWING_AD) SetState(STATE_ENABLED);  // the callback may have switched advertisements off
}

void AdServices::InvokeAdFinishedCallback(bool completed) {
  // Emptied before the call, so a nested or later SetState finds nothing to answer and each show
  // is answered once.
  const auto callback = std::exchange(*m_onAdFinishedCallback, nullptr);
  if (callback) guarded([&] { callback(completed); }, [] { return "callback of an advertisement"; });
}

// Works on a copy, since loading may change the list. `preload_timeout` serves both as the pause
// before a request and as the longest wait for its answer.
void AdServices::PreloadAds(double delta) {
  const auto ads = *unique_ads;
  for (auto& ad : ads) {
    if (ad->state == AdData::STATE_LOADED) continue;
    ad->preload_timeout -= delta;
    if (ad->preload_timeout > 0) continue;
    if (ad->state == AdData::STATE_LOADING) {
      // The request took too long and is given up; a new one can follow in a later frame.
      ad->SetEmpty();
      continue;
    }
    if (!ad->CanLoadAd()) continue;
    // An exception in one network must not keep the others from loading.
    try {
      ad->ad_service->LoadAd(ad, *ad_load_preferences);
    } catch (const std::exception& error) {
      Log::error("Failed to load ad from ad service ID: " + ad->ad_service->title + " with error: " + error.what());
    }
  }
}

// ---- Configuration

void AdServices::ReadAppConfig() {
  // The state stays as it is, so Update tries again in the next frame until no blocker objects.
  for (auto& blocker : *initBlockers)
    if (blocker->ShouldBlock()) return;
  // Puts the real lists back first, so that the configuration is not read into the test cards.
  EndTestAds();
  ad_services_initialized = true;
  Log::info(
      TextTools::format("Initializing AdServices with age over {0}, age {1}, data {2}",
                        {*PrivacySettings::age_over_kids_protection_limit, *PrivacySettings::user_age, *PrivacySettings::consent_to_collect_data}));
  const auto& settings = *AppConfig::settings();
  if (!settings.ads_enabled) return SetState(STATE_DISABLED);
  // Fills the lists again that PickByNetworkPriority uses up during the session.
  if (settings.ad_priorities)
    for (auto& priorities : *settings.ad_priorities)
      if (priorities.ad_networks) (*ad_priorities)[priorities.type] = *priorities.ad_networks;
  // The order matters: BindAds joins the advertisements from ReadLocations to the networks that
  // InitNetworks has started.
  InitNetworks();
  ReadLocations();
  BindAds();
  forced_ads_timeout = settings.first_ad_delay;
  next_ad_delay = settings.next_ad_delay;
  forced_location_delay = settings.forced_video_ad_interval;
  forced_location_branch_end_timeout = settings.forced_video_ad_interval;
  // Checked before the no-fill advertisements are added, as those would make both lists look
  // filled even when no real network is there.
  if (ad_services->empty() || unique_ads->empty()) return SetState(STATE_DISABLED);
  if (state() == STATE_DISABLED) return;
  AddNoFillAds();
  Log::info("AdServices.ReadAppConfig 3");
  SetState(STATE_ENABLED);
}

void AdServices::InitNetworks() {
  if (!AppConfig::ad_networks()) return;
  for (auto& record : *AppConfig::ad_networks()) AddNetwork(record);
}

void AdServices::AddNetwork(const AppConfigAdNetwork& record) {
  // A record without settings passes this test, but fails the one on `allow_no_comp` below when
  // the age flag is set.
  if (record.settings && !record.settings->enabled) return;
  const auto find = [&](auto& services) -> std::shared_ptr<AdService> {
    for (auto& service : services)
      if (service->service_id == record.ad_network_id) return service;
    return nullptr;
  };
  // A network that already runs gets its new data and rates, but no second Init.
  const auto known = find(*ad_services);
  const auto service = known ? known : find(*unintialized_ad_services);
  if (!service) return;
  if (*PrivacySettings::age_over_kids_protection_limit && !(record.settings && record.settings->allow_no_comp)) return;
  service->SetData(record);
  service->ad_impression_rate = GetAdImpressionRate(AppConfig::info()->country, record.ad_network_id);
  if (known) return;
  try {
    service->Init();
    // Reached only when Init did not throw. A network that failed stays out of the list, and
    // BindAds then drops its advertisements.
    ad_services->push_back(service);
  } catch (const std::exception& error) {
    Log::error("Failed to add ad service ID: " + record.title + " with error: " + error.what());
  }
}

// Makes one AdLocation for each enabled entry, but only one AdData for each combination of
// network, key and type. Two places with the same combination share the advertisement, so it is
// loaded once for both.
void AdServices::ReadLocations() {
  if (!AppConfig::ads()) return;
  for (auto& record : *AppConfig::ads()) {
    for (auto& entry : record.ad.value_or(std::vector<AppConfigAd>())) {
      if (!entry.enabled) continue;
      const auto location = std::make_shared<AdLocation>(AdLocation{record.keyword, record.location_id, entry.campaign_id, entry.ad_id,
                                                                    static_cast<double>(entry.fill_rate), entry.priority, nullptr});
      ad_locations->push_back(location);
      const auto same = std::find_if(unique_ads->begin(), unique_ads->end(), [&](auto& ad) {
        return ad->ad_network_id == entry.ad_network_id && ad->key == entry.key && ad->type == entry.type;
      });
      if (same != unique_ads->end()) {
        location->ad = *same;
        // A shared advertisement points to one place at a time, here the one read last; ShowAd
        // sets it again before each show.
        location->ad->ad_location = location;
      } else {
        location->ad = unique_ads->emplace_back(std::make_shared<AdData>(entry.ad_network_id, entry.key, entry.key_no_comp, entry.type, location));
      }
    }
  }
}

void AdServices::BindAds() {
  std::erase_if(*unique_ads, [](const std::shared_ptr<AdData>& ad) {
    for (auto& service : *ad_services) {
      if (service->service_id != ad->ad_network_id) continue;
      ad->SetAdService(service.get());
      // A network that was already known may still hold the advertisement from an earlier reading.
      if (!std::count(service->ads.begin(), service->ads.end(), ad)) service->ads.push_back(ad);
      return false;
    }
    return true;
  });
  // A place holds its advertisement itself, so the pointer is still valid after the removal from
  // `unique_ads`. An advertisement that found no network has no service, and its place goes too.
  std::erase_if(*ad_locations, [](const std::shared_ptr<AdLocation>& location) { return !location->ad->ad_service; });
}

// Adds an advertisement to each place that is always ready but never shows. The game then offers advertisements there
// even without a loaded one, and the log tells where the real networks had none.
void AdServices::AddNoFillAds() {
  const auto service = std::make_shared<NoFillWrapper>();
  service->title = "NoFill";
  service->Init();
  for (auto& record : *AppConfig::ads()) {
    if (!record.ad || record.ad->empty()) continue;
    // The first entry alone decides the type, even if it is disabled; places that start with a
    // banner, for example, get no such advertisement.
    const auto& first = record.ad->front();
    if (!CountsAsShown(first.type)) continue;
    // The largest int as priority sorts the place behind the others, since lower numbers come
    // first.
    const auto location = std::make_shared<AdLocation>(
        AdLocation{record.keyword, record.location_id, first.campaign_id, first.ad_id, static_cast<double>(first.fill_rate), 2147483647, nullptr});
    const auto ad = std::make_shared<AdData>(AdService::SERVICE_NO_FILL, "", "", first.type, location);
    // Marked as loaded, so PreloadAds passes over it and no request is made.
    ad->state = AdData::STATE_LOADED;
    ad->attempt = -1;
    ad->SetAdService(service.get());
    location->ad = ad;
    ad_locations->push_back(location);
    unique_ads->push_back(ad);
    service->ads.push_back(ad);
  }
  ad_services->push_back(service);
}

// A rate that names the country wins over `all`, wherever the two stand in the list. With `all`
// first and `US;CA` second, the country `ca` gets the second rate and `de` the first. `all` must
// be the whole field: as one part of a longer list it is compared like a country.
std::optional<AppConfigAdImpressionRate> AdServices::GetAdImpressionRate(const std::string& country, int ad_service_id) {
  const auto& settings = AppConfig::settings();
  if (!settings || !settings->ad_rates_by_ad_network) return std::nullopt;
  std::optional<AppConfigAdImpressionRate> forAll;
  const auto wanted = TextTools::lower(country);
  for (auto& network : *settings->ad_rates_by_ad_network) {
    if (network.ad_service_id != ad_service_id || !network.rates_by_country) continue;
    for (auto& rate : *network.rates_by_country) {
      if (rate.country.empty()) continue;
      const auto countries = Split(TextTools::lower(rate.country), ';');
      if (std::find(countries.begin(), countries.end(), wanted) != countries.end()) return rate;
      if (!forAll && TextTools::lower(rate.country) == "all") forAll = rate;
    }
  }
  return forAll;
}

// ---- Showing

bool AdServices::CountsAsShown(const std::string& type) {
  // Decides both which shows enter the session total and which places get a no-fill advertisement.
  return type == AdData::TYPE_VIDEO || type == AdData::TYPE_INTERSTITIAL_VIDEO || type == AdData::TYPE_INTERSTITIAL;
}

bool AdServices::IsTypeEnabled(const std::string& type) {
  // Needs loaded settings. Types that neither switch covers, such as banners, are enabled in any
  // case.
  const auto& settings = *AppConfig::settings();
  if (type == AdData::TYPE_INTERSTITIAL || type == AdData::TYPE_INTERSTITIAL_VIDEO || type == AdData::TYPE_STATIC)
    return settings.interstitial_ads_enabled;
  return type != AdData::TYPE_VIDEO || settings.rewarded_ads_enabled;
}

bool AdServices::CanShowForcedAd(const std::string& keyword) {
  if (!AdLocation::IsLocationForced(keyword)) return false;
  // The end of a branch has to wait for two timers, its own and the common one. Both must be below
  // zero: at exactly 0 the answer is still no.
  if (keyword == AdLocation::KEYWORD_BRANCH_END.keyword && *forced_location_branch_end_timeout >= 0) return false;
  return *forced_ads_timeout < 0;
}

bool AdServices::IsPaidEdition() { return *AppConfig::bundle_id_postfix == AppConfig::BUNDLE_ID_POSTFIX_FULL; }

bool AdServices::CanShowAd(const AdLocationKeyword& location, bool skipNoFill) {
  const auto& keyword = location.keyword;
  if (state() != STATE_ENABLED) return false;
  if (IsPaidEdition() && !AdLocation::IsLocationSoft(keyword)) return false;
  if (AdLocation::IsLocationForced(keyword) && !CanShowForcedAd(keyword)) return false;
  // One ready advertisement is enough. The no-fill one counts too unless `skipNoFill` is set, so
  // true does not promise that something will appear.
  return std::any_of(ad_locations->begin(), ad_locations->end(), [&](auto& entry) {
    return IsTypeEnabled(entry->ad->type) && !(skipNoFill && entry->ad->ad_service->service_id == AdService::SERVICE_NO_FILL) &&
           entry->keyword.keyword == keyword && entry->ad->IsReady() && entry->ad->ad_service->CanShowAd();
  });
}

// Tries the candidates in order until one is accepted. When the result is false, the callback is
// not called, and the caller has to go on by itself.
bool AdServices::ShowAd(const AdLocationKeyword& location, OnAdFinished callback, const AdShowParameters* parameters) {
  if (state() != STATE_ENABLED || !CanShowAd(location, false)) return false;
  for (auto& candidate : SelectLocations(location.keyword)) {
    // The network reads the place from the advertisement when the show starts, so a shared one
    // must point to this candidate first.
    candidate->ad->ad_location = candidate;
    try {
      if (TryShow(candidate, callback, parameters)) return true;
    } catch (const std::exception& error) {
      Log::error("Failed to show ad from ad service ID: " + candidate->ad->ad_service->title + " with error: " + error.what());
    }
  }
  return false;
}

bool AdServices::TryShow(const std::shared_ptr<AdLocation>& location, const OnAdFinished& callback, const AdShowParameters* parameters) {
  auto& service = *location->ad->ad_service;
  // An in-game advertisement leaves the state, the active service and the timers untouched and
  // does not use the callback, so the game goes on around it.
  if (parameters && parameters->in_game_ad_unit) return service.ShowInGameAd(location->ad, *parameters);
  if (!service.ShowAd(location->ad)) return false;
  Log::info("AdServices.ShowAd, service: " + std::to_string(service.service_id) +
            ", no_comp: " + YesNo(*PrivacySettings::age_over_kids_protection_limit) + ", data: " + YesNo(*PrivacySettings::consent_to_collect_data));
  // The advertisement gives only a reference to its service, while `active_service` needs the
  // shared pointer from the list.
  const auto owner = std::find_if(ad_services->begin(), ad_services->end(), [&](auto& s) { return s.get() == &service; });
  active_service = owner == ad_services->end() ? nullptr : *owner;
  if (location->keyword.keyword == AdLocation::KEYWORD_BRANCH_END.keyword)
    forced_location_branch_end_timeout = std::max<double>(*forced_location_branch_end_timeout, *forced_location_delay);
  // Stored before the state changes, so that a listener which ends the show at once still gets it
  // answered.
  m_onAdFinishedCallback = callback;
  SetState(STATE_SHOWING_AD);
  return true;
}

bool AdServices::RewardedAdsEnabled() {
  // Settings that are not loaded yet count as enabled, so this can be true before any
  // advertisement is ready.
  return !IsPaidEdition() && !(AppConfig::settings() && !AppConfig::settings()->rewarded_ads_enabled) && state() != STATE_DISABLED;
}

void AdServices::HidePanelAd(bool show_animation) {
  for (auto& service : *ad_services) service->HidePanelAd(show_animation);
}

void AdServices::HideBannerAd() {
  for (auto& service : *ad_services) service->HideBannerAd();
}

// ---- Which one of several

AdServices::Locations AdServices::SelectLocations(const std::string& keyword) {
  Locations candidates;
  for (auto& location : *ad_locations)
    if (location->keyword.keyword == keyword && location->ad->IsReady() && location->ad->ad_service->CanShowAd()) candidates.push_back(location);
  // With one candidate there is nothing to choose, and no entry of the priorities is used up. The
  // pick functions also rely on a list that is not empty.
  if (candidates.size() < 2) return candidates;
  // Places of equal priority keep the order of the configuration.
  std::stable_sort(candidates.begin(), candidates.end(), [](auto& a, auto& b) { return a->priority < b->priority; });
  PickByFillRate(candidates);
  PickByNetworkPriority(candidates);
  // Comes last because either pick may have moved a no-fill place to the front, and it must not be
  // tried before a real network.
  std::stable_partition(candidates.begin(), candidates.end(),
                        [](auto& location) { return location->ad->ad_network_id != AdService::SERVICE_NO_FILL; });
  return candidates;
}

// Draws one place with a chance in proportion to its fill rate. With rates 30 and 70 and a roll of
// 50, the sum reaches 30, which is too low, then 100, so the second place is taken. When all rates
// are 0, the roll is 0 and the first place stays.
void AdServices::PickByFillRate(Locations& locations) {
  double sum = 0;
  for (auto& location : locations) sum += location->fill_rate;
  const double roll = sum * Random::range(0, 65535) / 65536;
  double reached = 0;
  for (auto& location : locations) {
    reached += location->fill_rate;
    if (roll > reached) continue;
    // A swap, not a shift: drawing C from A, B, C gives C, B, A, so the old first place is tried
    // last.
    std::swap(locations.front(), location);
    return;
  }
}

// Each network in the list of priorities is preferred once a session, in the order of the list.
void AdServices::PickByNetworkPriority(Locations& locations) {
  // The type of the place in front, as drawn by fill rate, decides which list applies.
  const auto found = ad_priorities->find(locations.front()->ad->type);
  if (found == ad_priorities->end()) return;
  auto& networks = found->second;
  for (auto network = networks.begin(); network != networks.end(); ++network) {
    const auto candidate = std::find_if(locations.begin(), locations.end(), [&](auto& l) { return l->ad->ad_network_id == *network; });
    if (candidate == locations.end()) continue;
    // Only the network that was found is used up. With the list 7, 4 and no candidate from 7,
    // network 4 moves to the front and 7 remains for a later show.
    networks.erase(network);
    std::iter_swap(locations.begin(), candidate);
    return;
  }
}

// ---- For others

void AdServices::AddInGameAdUnit(Ref<InGameAdUnit> unit) {
  // The set refuses duplicates, so the networks hear of each unit once until it is removed.
  if (in_game_ad_units->insert(unit).second) OnAddInGameAdUnit(unit);
}

void AdServices::RemoveInGameAdUnit(Ref<InGameAdUnit> unit) {
  if (in_game_ad_units->erase(unit)) OnRemoveInGameAdUnit(unit);
}

void AdServices::UnlockPrivacyInit() { PrivacySettings::UnlockPrivacyInit(); }
void AdServices::WaitForPrivacySettings(bool lock_privacy_init) { PrivacySettings::WaitForPrivacySettings(lock_privacy_init); }
void AdServices::SetAgeOverKidsProtectionLimit(bool over) { PrivacySettings::SetAgeOverKidsProtectionLimit(over); }
void AdServices::SetDataCollectionConsent(bool consent) { PrivacySettings::SetDataCollectionConsent(consent); }
void AdServices::SetUserAge(int age) { PrivacySettings::SetUserAge(age); }
void AdServices::PrivacySettingsCollected() { PrivacySettings::PrivacySettingsCollected(); }

std::string AdServices::GetAdsLogForLocation(const std::string& keyword) {
  std::string text;
  for (auto& location : *ad_locations) {
    // Places without a bound network have no title to print.
    if (location->keyword.keyword != keyword || !location->ad->ad_service) continue;
    text += keyword + ": " + location->ad->ad_service->title + " " + location->ad->type + " (<b>" + MarkOf(*location->ad) + "</b>)\n";
  }
  return text;
}

std::string AdServices::GetAdsLog() { return GetAdsLogForLocation("between_scenes") + GetAdsLogForLocation("movie_theater"); }

// Replaces the real advertisements by test cards, one for each type; `real_ads` keeps the real ones until testing ends.
void AdServices::SetupTestAds() {
  const auto service = std::make_shared<TestAdsWrapper>();
  service->title = "Test ads";
  // Nothing has been changed yet, so a failure here leaves the real advertisements in use.
  if (!service->TryInit()) return;
  // A second call must not overwrite the saved real lists with test cards.
  if (!*real_ads) real_ads = RealAds{*unique_ads, *ad_locations};
  ad_services->push_back(service);
  unique_ads->clear();
  std::erase_if(*ad_locations, [](auto& location) { return location->ad->ad_network_id != AdService::SERVICE_NO_FILL; });
  // With `unique_ads` empty, this creates new AdData objects and leaves the saved ones unchanged.
  ReadLocations();
  std::map<std::string, std::shared_ptr<AdData>> kept;
  // The first advertisement of each type is kept, and the other places of that type are pointed to
  // it.
  for (auto& location : *ad_locations)
    if (location->ad->ad_network_id != AdService::SERVICE_NO_FILL) location->ad = kept.try_emplace(location->ad->type, location->ad).first->second;
  std::erase_if(*unique_ads, [&](auto& ad) { return kept[ad->type] != ad; });
  for (auto& ad : *unique_ads) {
    service->ads.push_back(ad);
    // Done here because BindAds, which matches by network id, does not run for test cards.
    ad->SetAdService(service.get());
  }
}

// A service that is not in the list leaves the active one as it was.
void AdServices::SetActiveService(const AdService* service) {
  for (auto& known : *ad_services)
    if (known.get() == service) active_service = known;
}

void AdServices::EndTestAds() {
  // Without saved lists no test is running, and the current lists must stay.
  if (!*real_ads) return;
  unique_ads = (*real_ads)->unique_ads;
  ad_locations = (*real_ads)->ad_locations;
  real_ads->reset();
}

}  // namespace nibbets
