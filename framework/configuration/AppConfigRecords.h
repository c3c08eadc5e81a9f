/*
 * Holds the remote configuration as plain records that nest below AppConfigData: the application's
 * info, the ad locations, the settings and the ad networks. The records have no logic of their
 * own; each declares a static describe, which takes the Type of that record. Plain members fall
 * back to the default written beside them, while optional ones also show whether the part was
 * there at all. No record points to another: an ad names its network only by ad_network_id, a
 * number that AppConfigAdNetwork carries too. Code that reads an optional member must test it
 * first.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/Prelude.h"

namespace nibbets {

// The records of the remote configuration, an outside format whose member names are fixed. A member that is missing in
// the document keeps its default here; an optional list may be missing altogether.

// The application that the configuration is for, and the country in which the service found the device.
struct AppConfigInfo {
  // All of these are texts, the dates and the version included, and nothing here parses them. A
  // missing member and an empty one look the same.
  std::string bundle_id, title, updated, updated_readable, production_app_id, app_id, app_version, platform, country;

  static void describe(Type<AppConfigInfo>& type);
};

// One ad that a network may show at a location.
struct AppConfigAd {
  // With 0 as the default, a missing number cannot be told from a 0 that the document states.
  int campaign_id = 0, ad_id = 0, ad_network_id = 0, fill_rate = 0, priority = 0;
  // An ad counts as disabled unless the document says otherwise.
  bool enabled = false;
  std::string key, key_no_comp, type;

  static void describe(Type<AppConfigAd>& type);
};

// A place in the game that can show ads, asked for by its keyword.
struct AppConfigLocation {
  std::string keyword;
  int location_id = 0;
  // Empty optional: the document has no list for this location. Optional with an empty vector: the
  // list is there but has no ads. Test it before dereferencing, since reading an empty optional is
  // undefined behaviour.
  std::optional<std::vector<AppConfigAd>> ad;

  static void describe(Type<AppConfigLocation>& type);
};

// A network's keys, and how often it may try to load each type of ad (-1: without limit).
struct AppConfigAdNetworkSettings {
  // A network without this member stays off, even if its keys are present.
  bool enabled = false;
  std::string key1, key2, key3, key1_no_comp, key2_no_comp, key3_no_comp;
  int test_mode = 0;
  bool allow_no_comp = false;
  // These defaults differ from the usual 0 because here 0 is a real value: a missing member must
  // mean "without limit", whereas a 0 from the document stays 0 and must not be confused with -1.
  int max_interstitial_attempts = -1, max_interstitial_video_attempts = -1, max_rewarded_video_attempts = -1, max_panel_attempts = -1,
      max_banner_attempts = -1, max_in_game_attempts = -1;

  static void describe(Type<AppConfigAdNetworkSettings>& type);
};

// Joins a network's number and keyword to its settings. The settings may be missing while the
// network itself is listed, so finding a network does not prove that it has keys.
struct AppConfigAdNetwork {
  int ad_network_id = 0;
  std::string keyword, title;
  std::optional<AppConfigAdNetworkSettings> settings;

  static void describe(Type<AppConfigAdNetwork>& type);
};

// Which networks a campaign prefers.
struct AppConfigAdPriorities {
  std::string type;
  int campaign_id = 0;
  std::string campaign_title;
  int campaign_priority = 0;
  // Holds bare numbers, not records, and the vector keeps them in the order in which they were
  // added.
  std::optional<std::vector<int>> ad_networks;

  static void describe(Type<AppConfigAdPriorities>& type);
};

// What an impression of each type of ad is worth in a country.
struct AppConfigAdImpressionRate {
  std::string country;
  // The name static_ ends in an underscore because static is a reserved word in C++, so the member
  // cannot have that exact name. A rate that is missing counts as 0.
  double interstitial = 0, interstitial_video = 0, static_ = 0, video = 0, banner = 0, more_apps = 0, panel = 0, playable = 0;

  static void describe(Type<AppConfigAdImpressionRate>& type);
};

// Groups the rates of the countries under one ad service. The id starts at -1, unlike the other
// ids in these records, so a missing id differs from an id of 0.
struct AppConfigSettingsAdImpressionRateByNetwork {
  int ad_service_id = -1;
  std::optional<std::vector<AppConfigAdImpressionRate>> rates_by_country;

  static void describe(Type<AppConfigSettingsAdImpressionRateByNetwork>& type);
};

// One arm of a test. Its parameters stay a single unparsed text, so whoever uses the variant has
// to interpret them.
struct AppConfigABTestVariant {
  int variant_id = 0;
  std::string parameters;

  static void describe(Type<AppConfigABTestVariant>& type);
};

// A test for a share of the new players in some countries.
struct AppConfigABTest {
  int test_id = 0;
  // A double, so shares with a fraction keep it. The default of 0 is also what a test without this
  // member gets.
  double percentage = 0;
  std::string enabled_countries;
  std::optional<std::vector<AppConfigABTestVariant>> variants;

  static void describe(Type<AppConfigABTest>& type);
};

// Wraps the list of tests with a country text of its own, separate from the enabled_countries that
// each test has. A change to one does not alter the other.
struct AppConfigABTests {
  std::string enabled_countries;
  std::optional<std::vector<AppConfigABTest>> tests;

  static void describe(Type<AppConfigABTests>& type);
};

// All switches and values of the framework, its ads and its analytics.
struct AppConfigSettings {
  // These three parts are optional, unlike the rest of the settings, which are plain values with
  // defaults. Test each one before use; any of them may be missing while the others are there.
  std::optional<std::vector<AppConfigAdPriorities>> ad_priorities;
  std::optional<AppConfigABTests> ab_tests;
  std::optional<std::vector<AppConfigSettingsAdImpressionRateByNetwork>> ad_rates_by_ad_network;
  std::string adjust_app_token;
  bool kivo_ads_debug_enabled = false;
  int kivo_ads_cache_idle_timeout = 0, kivo_ads_cache_failed_timeout = 0, kivo_ads_cache_handle_timeout = 0, kivo_ads_connection_speed_limit = 0,
      kivo_ads_connection_timeout = 0;
  std::string kivo_ads_speed_test_packet_url;
  int kivo_ads_speed_test_packet_size = 0;
  std::string kivo_ads_vast_url;
  int kivo_ads_cache_static_limit = 0, kivo_ads_cache_video_limit = 0, kivo_ads_cache_panel_limit = 0;
  bool kivo_ads_auto_cache_static_enabled = false, kivo_ads_auto_cache_video_enabled = false, kivo_ads_auto_cache_panel_enabled = false;
  std::string kivo_ads_install_tracking_url;
  bool kivo_ads_closable_video_enabled = false;
  int kivo_ads_video_interstitial_duration = 0;
  // Every capping switch is off by default. A switch and the limits below are independent members,
  // so a limit may hold a number while its switch is off.
  bool kivo_ads_capping_campaign_capping_enabled = false, kivo_ads_capping_creative_capping_enabled = false,
       kivo_ads_capping_game_capping_enabled = false, kivo_ads_campaigns_in_a_row_capping_enabled = false,
       kivo_ads_capping_creative_in_a_row_capping_enabled = false, kivo_ads_capping_game_in_a_row_capping_enabled = false,
       kivo_ads_capping_max_campaigns_per_session_capping_enabled = false, kivo_ads_capping_max_creatives_per_session_capping_enabled = false,
       kivo_ads_capping_max_game_per_session_capping_enabled = false, kivo_ads_capping_campaigns_capped_by_ad_type = false,
       kivo_ads_capping_creatives_capped_by_ad_type = false, kivo_ads_capping_games_by_ad_type = false;
  int kivo_ads_capping_limit_campaigns_in_a_row = 0, kivo_ads_capping_limit_creatives_in_a_row = 0, kivo_ads_capping_limit_games_in_row = 0,
      kivo_ads_capping_by_campaign_limit = 0, kivo_ads_capping_by_creative_limit = 0, kivo_ads_capping_by_game_limit = 0;
  std::string kivo_ads_shared_data_suite_name;
  bool kivo_ads_singular_enabled = false, kivo_ads_queue_enabled = false;
  int kivo_ads_queue_limit = 0;
  bool ads_enabled = false, ad_tracker_enabled = false;
  std::string ad_tracker_link;
  int branch_lock_with_video_ad_timeout = 0;
  bool branch_tracker_enabled = false;
  int branch_video_ad_count = 0;
  bool disable_external_ads = false;
  int first_ad_delay = 0, first_banner_delay = 0, forced_video_ad_interval = 0;
  std::string gift_box_item_frequent, gift_box_item_infrequent, gift_box_item_special, gift_box_item_very_rare, kidoz_app_token;
  bool kidoz_enabled = false;
  int kidoz_publisher_id = 0;
  bool more_apps_enabled = false;
  int next_ad_delay = 0, next_banner_delay = 0, ownership = 0;
  bool players_tracker_enabled = false;
  std::string privacy_policy_link;
  bool promo_tracker_enabled = false;
  int rate_dialog_interval = 0, rewarded_video_reward = 0;
  bool show_privacy_policy = false;
  // An int, although show_privacy_policy beside it is a bool, so it can hold more than two values.
  // Do not narrow it.
  int show_rate_us = 0;
  bool stats_tracker_enabled = false;
  std::string target_age, target_gender;
  bool tracker_enabled = false;
  std::string tracker_link;
  int unlock_all_video_ad_count = 0;
  std::string app_key, flurry_app_key, flurry_id, ga_id;
  // Starts at 1 and not at 0, so a document without this member does not end up with an amount of
  // zero.
  double ga_track_amount = 1;
  std::string global_ga_id, push_notifications;
  bool override_privacy_comp = false, override_data_settings = false, override_age_settings = false, rewarded_ads_enabled = false,
       interstitial_ads_enabled = false, ad_requests_tracker_enabled = false;
  std::string singular_api_key, singular_api_secret, soomla_app_key;
  bool super_awesome_skipable_ads = false;
  std::string fb_app_id, fb_client_token, app_version_live, update_image_live;
  // Another default that is not zero: a missing member gives 10, while a 0 in the document remains
  // 0.
  float ad_reward_time = 10;
  int sk_ad_network_controller_type = 0, sk_ad_network_controller_measurement_period = 0;
  // Falls back to 5 when missing. Here, too, an explicit 0 is kept and differs from a missing
  // member.
  float unscaled_delta_time_cap = 5;
  std::string iron_source_analytics_app_key, mintegral_api_key, mintegral_interstitial_placement_id, mintegral_rewarded_placement_id,
      kivo_pulse_config_endpoint;
  bool ga_disabled = false;
  std::string ga_disabled_countries, ump_enabled_countries, sfbx_app_key;
  bool allow_webview_navigation = false;

  static void describe(Type<AppConfigSettings>& type);
};

// The whole document.
struct AppConfigData {
  // Each of the four parts can be missing on its own, so the presence of one says nothing about
  // the others.
  std::optional<AppConfigInfo> info;
  std::optional<std::vector<AppConfigLocation>> ads;
  std::optional<AppConfigSettings> settings;
  std::optional<std::vector<AppConfigAdNetwork>> ad_networks;

  static void describe(Type<AppConfigData>& type);
};

}  // namespace nibbets
