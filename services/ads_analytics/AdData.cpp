/*
 * Keeps the state of one advertisement through its load cycle. `SetStartedLoading` notes the time;
 * `SetLoaded` or `SetEmpty` then ends the load and measures it. Failures in a row are counted, and
 * each one from the second on doubles the delay until the longest is reached.
 */
#include "services/ads_analytics/AdData.h"

#include "engine/core/Time.h"
#include "services/ads_analytics/AdService.h"

namespace nibbets {
namespace {
constexpr int DEFAULT_TIMEOUT_LENGHT = 3;
constexpr int kLongestTimeout = DEFAULT_TIMEOUT_LENGHT << 20;
}  // namespace

void AdData::SetStartedLoading() {
  state = STATE_LOADING;
  preload_timeout = 10;
  load_start = Time::real();
}

void AdData::TakeLoadTime() { load_time = static_cast<int>((Time::real() - load_start) * 1000); }

void AdData::SetLoaded() {
  state = STATE_LOADED;
  // `SetEmpty` adds one, so the next failure lands on 0.
  attempt = -1;
  TakeLoadTime();
}

// The first empty answer after a loaded advertisement is no failure: `attempt` becomes 0 and the next load starts
// without delay.
void AdData::SetEmpty() {
  state = STATE_EMPTY;
  ++attempt;
  preload_timeout = GetTimeoutLenght(attempt);
  TakeLoadTime();
}

// Iterations 1, 2 and 3 give 3, 6 and 12. From 21 on the result stays at 3 << 20, which keeps the
// shift from overflowing an `int`.
int AdData::GetTimeoutLenght(int iteration) {
  if (iteration <= 0) return 0;
  return iteration > 20 ? kLongestTimeout : DEFAULT_TIMEOUT_LENGHT << (iteration - 1);
}

void AdData::SetAdService(AdService* service) {
  ad_service = service;
  SetMaxAttempts();
}

void AdData::SetMaxAttempts() {
  const std::pair<const char*, int> limits[] = {{TYPE_INTERSTITIAL, ad_service->max_interstitial_attempts},
                                                {TYPE_INTERSTITIAL_VIDEO, ad_service->max_interstitial_video_attempts},
                                                {TYPE_VIDEO, ad_service->max_rewarded_video_attempts},
                                                {TYPE_PANEL, ad_service->max_panel_attempts},
                                                {TYPE_BANNER, ad_service->max_banner_attempts},
                                                {TYPE_IN_GAME, ad_service->max_in_game_attempts}};
  // Types without an entry, such as `TYPE_STATIC`, keep their `max_attempts`.
  for (auto& [kind, limit] : limits)
    if (type == kind) max_attempts = limit;
}

}  // namespace nibbets
