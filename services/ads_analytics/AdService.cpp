/*
 * Keeps the record of a network's current show, its advertisements and its limits, and reports
 * events to the trackers. A show begins in ShowAd, which notes the advertisement, its place and
 * the time, and ends in AdCompleted, which puts `state` back to STATE_ENABLED. AdServices watches
 * that state each frame and then reads `ad_completed` to answer the game. Events pass through
 * TrackEvent, which also updates the session counts shared through AdServices.
 */
#include "services/ads_analytics/AdService.h"

#include "framework/ConsoleListener.h"
#include "framework/TimeUtils.h"
#include "framework/analytics/AnalyticsHelper.h"
#include "framework/analytics/StatsTracker.h"
#include "framework/configuration/AppConfig.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

// The handlers are virtual and are bound by member pointer, so an event reaches the override of
// the derived network.
AdService::AdService(int service_id) : service_id(service_id) {
  AdServices::OnAddInGameAdUnit.add(this, &AdService::OnAddInGameAdUnit);
  AdServices::OnRemoveInGameAdUnit.add(this, &AdService::OnRemoveInGameAdUnit);
}

void AdService::SetData(const AppConfigAdNetwork& data) {
  title = data.title;
  // A network without settings gets the defaults of the record, which replace the -1 limits of the
  // class.
  const auto limits = data.settings.value_or(AppConfigAdNetworkSettings());
  max_interstitial_attempts = limits.max_interstitial_attempts;
  max_interstitial_video_attempts = limits.max_interstitial_video_attempts;
  max_rewarded_video_attempts = limits.max_rewarded_video_attempts;
  max_panel_attempts = limits.max_panel_attempts;
  max_banner_attempts = limits.max_banner_attempts;
  max_in_game_attempts = limits.max_in_game_attempts;
  test_mode = limits.test_mode > 0;
}

// Leaves `state` alone, while Update counts the timeout down only in STATE_SHOWING_AD.
bool AdService::ShowAd(const std::shared_ptr<AdData>& ad) {
  ad_failed_timeout = AD_FAILED_TIMEOUT_ANDROID;
  ad_showing = ad;
  ad_show_start = Time::unixMilliseconds();
  // Becomes null when the place no longer exists, since the advertisement does not own it.
  location_showing = ad->ad_location.lock();
  return true;
}

bool AdService::ShowInGameAd(const std::shared_ptr<AdData>& ad, const AdShowParameters&) {
  ShowAd(ad);
  return true;
}

void AdService::Update() {
  if (state != STATE_SHOWING_AD) return;
  ad_failed_timeout -= TimeUtils::capped_unscaled_delta_time();
  if (ad_failed_timeout <= 0) AdCompleted(true);
}

void AdService::ForEach(const std::string* key, const std::string& type, void (AdData::*change)()) {
  for (auto& ad : ads)
    if (ad->type == type && (!key || ad->key == *key)) ((*ad).*change)();
}

// Without a key the first advertisement of the type decides, whatever the state of later ones.
int AdService::GetAdState(const std::string* key, const std::string& type) const {
  for (auto& ad : ads)
    if (ad->type == type && (!key || ad->key == *key)) return ad->state;
  return -1;
}

// Setting STATE_ENABLED is what tells AdServices that the show is over. With the fallback of 10
// seconds, a show reported as not completed still counts after 12 seconds, but not after 8.
void AdService::AdCompleted(bool completed) {
  state = STATE_ENABLED;
  const double seconds = static_cast<double>(Time::unixMilliseconds() - ad_show_start) / 1000;
  const float enough = AppConfig::settings() ? AppConfig::settings()->ad_reward_time : 10;
  ad_completed = completed || seconds > enough;
  if (ad_showing && !title.empty() && !ad_showing->type.empty()) ConsoleListener::UpdateLastAdInfo(title, ad_showing->type, ad_completed);
}

// Playables and in-game advertisements have counters of their own but stay out of `total`, because
// CountsAsShown leaves them out.
void AdService::UpdateSessionAdStats(const std::string& event, const std::string& type) {
  if (event != EVENT_SHOW) return;
  auto& shown = *AdServices::shown;
  if (type == AdData::TYPE_INTERSTITIAL) ++shown.interstitials;
  if (type == AdData::TYPE_INTERSTITIAL_VIDEO) ++shown.interstitial_videos;
  if (type == AdData::TYPE_VIDEO) ++shown.rewarded_videos;
  if (type == AdData::TYPE_PLAYABLE) ++shown.playables;
  if (type == AdData::TYPE_IN_GAME) ++shown.in_game_ads;
  if (AdServices::CountsAsShown(type)) ++shown.total;
}

void AdService::TrackEvent(const std::string& event, const AdLocation* location, const std::string& type, const ImpressionData* data,
                           bool toThirdParties) {
  const auto& settings = AppConfig::settings();
  if (event.empty() || type.empty() || title.empty() || !settings) return;
  if (event == EVENT_REQUEST && !settings->ad_requests_tracker_enabled) return;
  // Must come before the address is built, so that `ad_count` includes this show: the third
  // counted show of a session sends 3.
  UpdateSessionAdStats(event, type);
  AnalyticsHelper::IncreaseAdImpressionCounter();
  if (toThirdParties) AnalyticsHelper::TrackAdImpressions(title, event, AdLocation::KeywordOf(location), type, data, AnalyticsHelper::ALL_TRACKERS);

  auto address =
      settings->ad_tracker_link + "?action=" + event + "&ad_network=" + title + "&ad_network_id=" + std::to_string(service_id) + "&ad_type=" + type;
  // Types outside the total send 0.
  if (event == EVENT_SHOW) address += "&ad_count=" + std::to_string(AdServices::CountsAsShown(type) ? AdServices::shown->total : 0);
  if (event == EVENT_SHOW || event == EVENT_CLICK || event == EVENT_FINISHED) AnalyticsHelper::AppendAdSourceParameterToURL(address, data);
  if (location)
    address += "&ad_id=" + std::to_string(location->ad_id) + "&ad_key=" + (location->ad ? location->ad->key : "") +
               "&ad_location=" + location->keyword.keyword + "&ad_campaign_id=" + std::to_string(location->campaign_id);
  StatsTracker::CallUrl(address);
}

// On failure `rate` is 0, so the result must be checked to tell an unknown rate from a rate that
// is really 0.
bool AdService::TryGetImpressionRate(const std::string& type, double& rate) const {
  rate = 0;
  if (!ad_impression_rate) return false;
  const auto& rates = *ad_impression_rate;
  const std::pair<const char*, double> known[] = {{"interstitial", rates.interstitial},
                                                  {"interstitial_video", rates.interstitial_video},
                                                  {"static", rates.static_},
                                                  {"video", rates.video},
                                                  {"banner", rates.banner},
                                                  {"more_apps", rates.more_apps},
                                                  {"panel", rates.panel},
                                                  {"playable", rates.playable}};
  for (auto& [name, value] : known) {
    if (type != name) continue;
    rate = value;
    return true;
  }
  return false;
}

// Gives nothing, rather than a value of 0, when the network has no rates or the type is not in the
// table.
std::optional<ImpressionData> AdService::GetImpressionData(const std::string& platform, const std::string& type) const {
  ImpressionData data;
  if (!TryGetImpressionRate(type, data.value)) return std::nullopt;
  data.ad_platform = platform;
  data.ad_format = type;
  data.currency = "USD";
  return data;
}

}  // namespace nibbets
