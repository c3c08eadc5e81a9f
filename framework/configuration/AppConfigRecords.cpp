/*
 * Ties the members of the configuration records to the keys of the JSON document. `AppConfig`
 * parses a text into `AppConfigData`, and the `describe` methods name the fields that `fromJson`
 * works with, from the top record down to single tests and advertisements. A member that is not
 * registered here has no key to be read from.
 */
#include "framework/configuration/AppConfigRecords.h"

namespace nibbets {

// Uses the member's own name as the key: in `AppConfigInfo`, `MEMBER(country)` becomes
// `type.field("country", &Record::country)`. Renaming a member therefore also changes the key that
// the server has to send. Each method needs its own `Record` alias for this to compile.
#define MEMBER(name) type.field(#name, &Record::name)

void AppConfigInfo::describe(Type<AppConfigInfo>& type) {
  using Record = AppConfigInfo;
  MEMBER(bundle_id);
  MEMBER(title);
  MEMBER(updated);
  MEMBER(updated_readable);
  // Replaces the built-in id in `AppConfig` after parsing and is also written to the XML copy.
  MEMBER(production_app_id);
  MEMBER(app_id);
  MEMBER(app_version);
  MEMBER(platform);
  // Decides which tests may be drawn and whether analytics may send. It is overwritten with `XX`
  // when the built-in copy is in use.
  MEMBER(country);
}

void AppConfigAd::describe(Type<AppConfigAd>& type) {
  using Record = AppConfigAd;
  MEMBER(campaign_id);
  MEMBER(ad_id);
  MEMBER(ad_network_id);
  MEMBER(fill_rate);
  MEMBER(priority);
  MEMBER(enabled);
  MEMBER(key);
  MEMBER(key_no_comp);
  // This works although the parameter is called `type` as well: the macro replaces only `name`, so
  // the result is `type.field("type", &Record::type)`.
  MEMBER(type);
}

// One entry of the top-level `ads` list, which holds places for advertisements and not the
// advertisements themselves; those are under `ad`.
void AppConfigLocation::describe(Type<AppConfigLocation>& type) {
  using Record = AppConfigLocation;
  MEMBER(keyword);
  MEMBER(location_id);
  MEMBER(ad);
}

void AppConfigAdNetworkSettings::describe(Type<AppConfigAdNetworkSettings>& type) {
  using Record = AppConfigAdNetworkSettings;
  MEMBER(enabled);
  MEMBER(key1);
  MEMBER(key2);
  MEMBER(key3);
  MEMBER(key1_no_comp);
  MEMBER(key2_no_comp);
  MEMBER(key3_no_comp);
  MEMBER(test_mode);
  MEMBER(allow_no_comp);
  MEMBER(max_interstitial_attempts);
  MEMBER(max_interstitial_video_attempts);
  MEMBER(max_rewarded_video_attempts);
  MEMBER(max_panel_attempts);
  MEMBER(max_banner_attempts);
  MEMBER(max_in_game_attempts);
}

void AppConfigAdNetwork::describe(Type<AppConfigAdNetwork>& type) {
  using Record = AppConfigAdNetwork;
  MEMBER(ad_network_id);
  MEMBER(keyword);
  MEMBER(title);
  // Refers to the settings of this one network, not to the general `AppConfigSettings` that the
  // top record holds under the same key.
  MEMBER(settings);
}

void AppConfigAdPriorities::describe(Type<AppConfigAdPriorities>& type) {
  using Record = AppConfigAdPriorities;
  MEMBER(type);
  MEMBER(campaign_id);
  MEMBER(campaign_title);
  MEMBER(campaign_priority);
  MEMBER(ad_networks);
}

void AppConfigAdImpressionRate::describe(Type<AppConfigAdImpressionRate>& type) {
  using Record = AppConfigAdImpressionRate;
  MEMBER(country);
  MEMBER(interstitial);
  MEMBER(interstitial_video);
  // `static` is a reserved word in C++, so the member carries an underscore and the key is written
  // out. `MEMBER(static_)` would register the key `static_` instead.
  type.field("static", &Record::static_);
  MEMBER(video);
  MEMBER(banner);
  MEMBER(more_apps);
  MEMBER(panel);
  MEMBER(playable);
}

void AppConfigSettingsAdImpressionRateByNetwork::describe(Type<AppConfigSettingsAdImpressionRateByNetwork>& type) {
  using Record = AppConfigSettingsAdImpressionRateByNetwork;
  MEMBER(ad_service_id);
  MEMBER(rates_by_country);
}

void AppConfigABTestVariant::describe(Type<AppConfigABTestVariant>& type) {
  using Record = AppConfigABTestVariant;
  MEMBER(variant_id);
  // `ABTesting` passes this text on and saves it as it is, without looking into it.
  MEMBER(parameters);
}

void AppConfigABTest::describe(Type<AppConfigABTest>& type) {
  using Record = AppConfigABTest;
  // Must not be 0, because `ABTesting::Init` takes a saved 0 as no test and would drop the
  // player's choice at the next launch.
  MEMBER(test_id);
  // A share between 0 and 1, despite the name, as it is added up and compared with a random draw:
  // 0.25 means a quarter of the players.
  MEMBER(percentage);
  // Either `ALL` or codes separated by semicolons, such as `DE;FR`, in the same case as the
  // country in `info`.
  MEMBER(enabled_countries);
  // One of these is drawn with `Random::choice`. A chosen test with no variants leaves the player
  // without a test.
  MEMBER(variants);
}

void AppConfigABTests::describe(Type<AppConfigABTests>& type) {
  using Record = AppConfigABTests;
  MEMBER(enabled_countries);
  // The order matters for the draw: shares are added up from the first entry on, so once the sum
  // reaches 1, later tests get no players.
  MEMBER(tests);
}

// A flat list of switches, limits, keys and links for the whole game. The few nested values, such
// as `ab_tests`, have records with a `describe` of their own.
void AppConfigSettings::describe(Type<AppConfigSettings>& type) {
  using Record = AppConfigSettings;
  MEMBER(ad_priorities);
  MEMBER(ab_tests);
  MEMBER(ad_rates_by_ad_network);
  MEMBER(adjust_app_token);
  MEMBER(kivo_ads_debug_enabled);
  MEMBER(kivo_ads_cache_idle_timeout);
  MEMBER(kivo_ads_cache_failed_timeout);
  MEMBER(kivo_ads_cache_handle_timeout);
  MEMBER(kivo_ads_connection_speed_limit);
  MEMBER(kivo_ads_connection_timeout);
  MEMBER(kivo_ads_speed_test_packet_url);
  MEMBER(kivo_ads_speed_test_packet_size);
  MEMBER(kivo_ads_vast_url);
  MEMBER(kivo_ads_cache_static_limit);
  MEMBER(kivo_ads_cache_video_limit);
  MEMBER(kivo_ads_cache_panel_limit);
  MEMBER(kivo_ads_auto_cache_static_enabled);
  MEMBER(kivo_ads_auto_cache_video_enabled);
  MEMBER(kivo_ads_auto_cache_panel_enabled);
  MEMBER(kivo_ads_install_tracking_url);
  MEMBER(kivo_ads_closable_video_enabled);
  MEMBER(kivo_ads_video_interstitial_duration);
  MEMBER(kivo_ads_capping_campaign_capping_enabled);
  MEMBER(kivo_ads_capping_creative_capping_enabled);
  MEMBER(kivo_ads_capping_game_capping_enabled);
  MEMBER(kivo_ads_campaigns_in_a_row_capping_enabled);
  MEMBER(kivo_ads_capping_creative_in_a_row_capping_enabled);
  MEMBER(kivo_ads_capping_game_in_a_row_capping_enabled);
  MEMBER(kivo_ads_capping_max_campaigns_per_session_capping_enabled);
  MEMBER(kivo_ads_capping_max_creatives_per_session_capping_enabled);
  MEMBER(kivo_ads_capping_max_game_per_session_capping_enabled);
  MEMBER(kivo_ads_capping_campaigns_capped_by_ad_type);
  MEMBER(kivo_ads_capping_creatives_capped_by_ad_type);
  MEMBER(kivo_ads_capping_games_by_ad_type);
  MEMBER(kivo_ads_capping_limit_campaigns_in_a_row);
  MEMBER(kivo_ads_capping_limit_creatives_in_a_row);
  MEMBER(kivo_ads_capping_limit_games_in_row);
  MEMBER(kivo_ads_capping_by_campaign_limit);
  MEMBER(kivo_ads_capping_by_creative_limit);
  MEMBER(kivo_ads_capping_by_game_limit);
  MEMBER(kivo_ads_shared_data_suite_name);
  MEMBER(kivo_ads_singular_enabled);
  MEMBER(kivo_ads_queue_enabled);
  MEMBER(kivo_ads_queue_limit);
  MEMBER(ads_enabled);
  // `StatsTracker::CallUrl` sends nothing unless this is set.
  MEMBER(ad_tracker_enabled);
  MEMBER(ad_tracker_link);
  MEMBER(branch_lock_with_video_ad_timeout);
  MEMBER(branch_tracker_enabled);
  MEMBER(branch_video_ad_count);
  MEMBER(disable_external_ads);
  MEMBER(first_ad_delay);
  MEMBER(first_banner_delay);
  MEMBER(forced_video_ad_interval);
  MEMBER(gift_box_item_frequent);
  MEMBER(gift_box_item_infrequent);
  MEMBER(gift_box_item_special);
  MEMBER(gift_box_item_very_rare);
  MEMBER(kidoz_app_token);
  MEMBER(kidoz_enabled);
  MEMBER(kidoz_publisher_id);
  MEMBER(more_apps_enabled);
  MEMBER(next_ad_delay);
  MEMBER(next_banner_delay);
  MEMBER(ownership);
  MEMBER(players_tracker_enabled);
  MEMBER(privacy_policy_link);
  MEMBER(promo_tracker_enabled);
  MEMBER(rate_dialog_interval);
  MEMBER(rewarded_video_reward);
  MEMBER(show_privacy_policy);
  MEMBER(show_rate_us);
  MEMBER(stats_tracker_enabled);
  MEMBER(target_age);
  MEMBER(target_gender);
  MEMBER(tracker_enabled);
  MEMBER(tracker_link);
  MEMBER(unlock_all_video_ad_count);
  MEMBER(app_key);
  MEMBER(flurry_app_key);
  MEMBER(flurry_id);
  MEMBER(ga_id);
  MEMBER(ga_track_amount);
  MEMBER(global_ga_id);
  MEMBER(push_notifications);
  MEMBER(override_privacy_comp);
  MEMBER(override_data_settings);
  MEMBER(override_age_settings);
  MEMBER(rewarded_ads_enabled);
  MEMBER(interstitial_ads_enabled);
  MEMBER(ad_requests_tracker_enabled);
  MEMBER(singular_api_key);
  MEMBER(singular_api_secret);
  MEMBER(soomla_app_key);
  MEMBER(super_awesome_skipable_ads);
  MEMBER(fb_app_id);
  MEMBER(fb_client_token);
  MEMBER(app_version_live);
  MEMBER(update_image_live);
  MEMBER(ad_reward_time);
  MEMBER(sk_ad_network_controller_type);
  MEMBER(sk_ad_network_controller_measurement_period);
  MEMBER(unscaled_delta_time_cap);
  MEMBER(iron_source_analytics_app_key);
  MEMBER(mintegral_api_key);
  MEMBER(mintegral_interstitial_placement_id);
  MEMBER(mintegral_rewarded_placement_id);
  MEMBER(kivo_pulse_config_endpoint);
  MEMBER(ga_disabled);
  // Codes separated by semicolons, compared without regard to case. An empty text stops all
  // events, so to allow every country the list must still hold some entry that matches none.
  MEMBER(ga_disabled_countries);
  MEMBER(ump_enabled_countries);
  MEMBER(sfbx_app_key);
  MEMBER(allow_webview_navigation);
}

// The root of the document. `InitData` rejects a text that lacks `info` or `settings`, while `ads`
// and `ad_networks` are not checked, so their readers must expect them to be empty.
void AppConfigData::describe(Type<AppConfigData>& type) {
  using Record = AppConfigData;
  MEMBER(info);
  MEMBER(ads);
  MEMBER(settings);
  MEMBER(ad_networks);
}

#undef MEMBER

}  // namespace nibbets
