/*
 * Shows the waiting times and counters of the advertisements and lets testers shorten those times.
 * The texts begin with a placeholder and are rewritten every frame from the static values of
 * AdServices, once the configuration is loaded and the services are enabled. The button writes to
 * those same values, so its effect appears in the texts without further calls.
 */
#include "tools/qa/ContentStats.h"

#include "engine/text/NumberText.h"
#include "framework/configuration/AppConfig.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

constexpr const char *FORCED_ADS_TIMEOUT = "Forced Ads Timeout: ", *FORCED_ADS_BRANCH_END_TIMEOUT = "Forced Ads Branch End Timeout: ",
                     *INTERSTITIALS_SHOWN = "Interstitials Shown: ", *INTERSTITIAL_VIDEOS_SHOWN = "Interstitial Videos Shown: ",
                     *REWARDED_VIDEOS_SHOWN = "Rewarded Videos Shown: ", *TOTAL_ADS_SHOWN = "Total Ads Shown: ";

// Zero counts as run out: 0 and -2 both give the words, while 0.5 is still written as a number.
std::string Remaining(double seconds) { return seconds > 0 ? NumberText::write(seconds, ".##") : "Ready To Show"; }

}  // namespace

void ContentStats::describe(Type<ContentStats>& type) {
  type.field("text_forced_ads_timeout", &ContentStats::text_forced_ads_timeout)
      .field("text_forced_ads_branch_end_timeout", &ContentStats::text_forced_ads_branch_end_timeout)
      .field("text_interstitial_show_counter", &ContentStats::text_interstitial_show_counter)
      .field("text_interstitial_video_show_counter", &ContentStats::text_interstitial_video_show_counter)
      .field("text_rewarded_show_counter", &ContentStats::text_rewarded_show_counter)
      .field("text_total_ads_shown_counter", &ContentStats::text_total_ads_shown_counter)
      .field("shortened_timers_text", &ContentStats::shortened_timers_text)
      .field("scroll_rect", &ContentStats::scroll_rect)
      .method("SetInterstitialTimer", &ContentStats::SetInterstitialTimer);
}

void ContentStats::onEnabled() {
  if (scroll_rect) scroll_rect->setHorizontalPosition(0);
}

void ContentStats::onStarted() {
  // Stays visible for as long as onFrame returns early, which may be the whole session if
  // advertisements are never enabled.
  const std::string notYet = "AdServices Not Initialized";
  text_forced_ads_timeout->setText(FORCED_ADS_TIMEOUT + notYet);
  text_forced_ads_branch_end_timeout->setText(FORCED_ADS_BRANCH_END_TIMEOUT + notYet);
  text_interstitial_show_counter->setText(INTERSTITIALS_SHOWN + notYet);
  text_interstitial_video_show_counter->setText(INTERSTITIAL_VIDEOS_SHOWN + notYet);
  text_rewarded_show_counter->setText(REWARDED_VIDEOS_SHOWN + notYet);
  text_total_ads_shown_counter->setText(TOTAL_ADS_SHOWN + notYet);
}

void ContentStats::onFrame() {
  // Both conditions are checked anew each frame. If the services leave the enabled state later,
  // the texts keep their last numbers.
  if (AppConfig::state() != AppConfig::STATE_LOADED || AdServices::state() != AdServices::STATE_ENABLED) return;
  // A reference to the shared counters, so the four lines below read current numbers without a
  // copy.
  const auto& shown = *AdServices::shown;
  text_forced_ads_timeout->setText(FORCED_ADS_TIMEOUT + Remaining(*AdServices::forced_ads_timeout));
  text_forced_ads_branch_end_timeout->setText(FORCED_ADS_BRANCH_END_TIMEOUT + Remaining(*AdServices::forced_location_branch_end_timeout));
  text_interstitial_show_counter->setText(INTERSTITIALS_SHOWN + std::to_string(shown.interstitials));
  text_interstitial_video_show_counter->setText(INTERSTITIAL_VIDEOS_SHOWN + std::to_string(shown.interstitial_videos));
  text_rewarded_show_counter->setText(REWARDED_VIDEOS_SHOWN + std::to_string(shown.rewarded_videos));
  text_total_ads_shown_counter->setText(TOTAL_ADS_SHOWN + std::to_string(shown.total));
}

// Does nothing while an advertisement shows: changing the ad manager then would end the show without a reward.
void ContentStats::SetInterstitialTimer() {
  if (AdServices::IsShowing()) return;
  // Flipped before use: from here on the flag tells the new state, and the button's text names
  // what the next press will do.
  shortened_timers = !shortened_timers;
  shortened_timers_text->setText(shortened_timers ? "Restore Timers" : "Shorten Timers");
  // The old times were not kept here, so they cannot be put back one by one. Going back to the
  // loading state leaves it to AdServices to set itself up again.
  if (!shortened_timers) return AdServices::SetState(AdServices::STATE_LOADING_CONFIG);
  // The loop runs over addresses so that it changes the shared values and not copies. Both
  // timeouts become 5, whatever was left of them, and both delays below become 1.
  for (auto* timeout : {&AdServices::forced_ads_timeout, &AdServices::forced_location_branch_end_timeout}) *timeout = 5;
  for (auto* delay : {&AdServices::next_ad_delay, &AdServices::forced_location_delay}) *delay = 1;
  AdServices::SetupTestAds();
}

}  // namespace nibbets
