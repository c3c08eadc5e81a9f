/*
 * Each table takes the name of a macro and applies it to every row, so a row becomes a method, an
 * enum value, a text or a slot, depending on the macro passed in. A settings row becomes a setter
 * in `KivoAds`, an override in `KivoAdsAndroid` and a call in `KivoAdsWrapper::Configure`, so its
 * operation must be virtual in the bridge interface and its member must exist in the
 * configuration. Rows stand without separators; the macro passed in has to bring its own comma or
 * semicolon. Moving an event row changes both the handler arguments and the enum values.
 */
#pragma once

// All calls and events of the library of the maker's own advertisements, each listed once. `KivoAds`, the bridges and
// the code that passes the configuration on create their members from these tables.

// clang-format off
// SETTING(operation, type of its value, member of the configuration), in the order in which they are set at the start.
#define KIVO_ADS_SETTINGS(SETTING)                                                                                          \
  SETTING(SetDebugMode, bool, kivo_ads_debug_enabled)                                                                       \
  SETTING(SetCacheIdleTimeout, int, kivo_ads_cache_idle_timeout)                                                            \
  SETTING(SetCacheFailedTimeout, int, kivo_ads_cache_failed_timeout)                                                        \
  SETTING(SetCacheHandleTimeout, int, kivo_ads_cache_handle_timeout)                                                        \
  SETTING(SetConnectionSpeedLimit, int, kivo_ads_connection_speed_limit)                                                    \
  SETTING(SetConnectionTimeout, int, kivo_ads_connection_timeout)                                                           \
  SETTING(SetSpeedTestPacketUrl, const std::string&, kivo_ads_speed_test_packet_url)                                        \
  SETTING(SetSpeedTestPacketSize, int, kivo_ads_speed_test_packet_size)                                                     \
  SETTING(SetVastUrl, const std::string&, kivo_ads_vast_url)                                                                \
  SETTING(SetCacheStaticLimit, int, kivo_ads_cache_static_limit)                                                            \
  SETTING(SetCacheVideoLimit, int, kivo_ads_cache_video_limit)                                                              \
  SETTING(SetCachePanelLimit, int, kivo_ads_cache_panel_limit)                                                              \
  SETTING(SetCachedAdsQueueLimit, int, kivo_ads_queue_limit)                                                                \
  SETTING(SetAutoCacheStaticState, bool, kivo_ads_auto_cache_static_enabled)                                                \
  SETTING(SetAutoCacheVideoState, bool, kivo_ads_auto_cache_video_enabled)                                                  \
  SETTING(SetAutoCachePanelState, bool, kivo_ads_auto_cache_panel_enabled)                                                  \
  SETTING(SetCachedAdsQueueState, bool, kivo_ads_queue_enabled)                                                             \
  SETTING(SetInstallTrackingUrl, const std::string&, kivo_ads_install_tracking_url)                                         \
  SETTING(SetCloseableVideo, bool, kivo_ads_closable_video_enabled)                                                         \
  SETTING(InterstitialVideoDuration, int, kivo_ads_video_interstitial_duration)                                             \
  SETTING(SetSingularEnabled, bool, kivo_ads_singular_enabled)                                                              \
  SETTING(SetCampaignCappingState, bool, kivo_ads_capping_campaign_capping_enabled)                                         \
  SETTING(SetCreativeCappingState, bool, kivo_ads_capping_creative_capping_enabled)                                         \
  SETTING(SetGameCappingState, bool, kivo_ads_capping_game_capping_enabled)                                                 \
  SETTING(SetCampaignInRowCappingState, bool, kivo_ads_campaigns_in_a_row_capping_enabled)                                  \
  SETTING(SetCreativeInRowCappingState, bool, kivo_ads_capping_creative_in_a_row_capping_enabled)                           \
  SETTING(SetGameInRowCappingState, bool, kivo_ads_capping_game_in_a_row_capping_enabled)                                   \
  SETTING(SetCampaignMaxLoadsCappingState, bool, kivo_ads_capping_max_campaigns_per_session_capping_enabled)                \
  SETTING(SetCreativeMaxLoadsCappingState, bool, kivo_ads_capping_max_creatives_per_session_capping_enabled)                \
  SETTING(SetGameMaxLoadsCappingState, bool, kivo_ads_capping_max_game_per_session_capping_enabled)                         \
  SETTING(SetCampaignsCappedByAdType, bool, kivo_ads_capping_campaigns_capped_by_ad_type)                                   \
  SETTING(SetCreativeCappedByAdType, bool, kivo_ads_capping_creatives_capped_by_ad_type)                                    \
  SETTING(SetGamesCappedByAdType, bool, kivo_ads_capping_games_by_ad_type)                                                  \
  SETTING(SetCampaignsInRowLimit, int, kivo_ads_capping_limit_campaigns_in_a_row)                                           \
  SETTING(SetCreativeInRowLimit, int, kivo_ads_capping_limit_creatives_in_a_row)                                            \
  SETTING(SetGameInRowLimit, int, kivo_ads_capping_limit_games_in_row)                                                      \
  SETTING(SetCappingPerCampaign, int, kivo_ads_capping_by_campaign_limit)                                                   \
  SETTING(SetCappingPerCreative, int, kivo_ads_capping_by_creative_limit)                                                   \
  SETTING(SetCappingPerGame, int, kivo_ads_capping_by_game_limit)

// REQUEST(operation), for advertisements that fill the screen.
#define KIVO_ADS_REQUESTS(REQUEST)                                                                                          \
  REQUEST(LoadInterstitial) REQUEST(ShowInterstitial) REQUEST(ShowCachedInterstitial)                                       \
  REQUEST(LoadInterstitialVideo) REQUEST(ShowInterstitialVideo) REQUEST(ShowCachedInterstitialVideo)                        \
  REQUEST(LoadRewardedVideo) REQUEST(ShowRewardedVideo) REQUEST(ShowCachedRewardedVideo)                                    \
  REQUEST(LoadPlayable) REQUEST(ShowPlayable) REQUEST(ShowCachedPlayable)

// EVENT(name, id), in the order in which the library wants to be given their handlers.
#define KIVO_ADS_INTERSTITIAL_EVENTS(EVENT)                                                                                 \
  EVENT(InterstitialLoaded, INTERSTITIAL_LOADED) EVENT(InterstitialOpened, INTERSTITIAL_OPENED)                             \
  EVENT(InterstitialClicked, INTERSTITIAL_CLICKED) EVENT(InterstitialClosed, INTERSTITIAL_CLOSED)                           \
  EVENT(InterstitialNoFill, INTERSTITIAL_NOFILL) EVENT(InterstitialError, INTERSTITIAL_ERROR)                               \
  EVENT(InterstitialCached, INTERSTITIAL_CACHED)
// Shared by the three kinds that play to an end. Kind and KIND are pasted in front of each row:
// with RewardedVideo and REWARDED_VIDEO the first row becomes EVENT(RewardedVideoLoaded,
// REWARDED_VIDEO_LOADED), from which the handler name OnRewardedVideoLoadedCallback is made. Both
// spellings must be passed, since the preprocessor cannot change case. The order differs from the
// interstitial table, as Closed and Completed come before Clicked here, so the two tables cannot
// be merged by just adding a Completed row.
#define KIVO_ADS_VIDEO_EVENTS(EVENT, Kind, KIND)                                                                            \
  EVENT(Kind##Loaded, KIND##_LOADED) EVENT(Kind##Opened, KIND##_OPENED) EVENT(Kind##Closed, KIND##_CLOSED)                  \
  EVENT(Kind##Completed, KIND##_COMPLETED) EVENT(Kind##Clicked, KIND##_CLICKED) EVENT(Kind##NoFill, KIND##_NOFILL)          \
  EVENT(Kind##Error, KIND##_ERROR) EVENT(Kind##Cached, KIND##_CACHED)
// The longer prefix keeps these names apart from the plain interstitial ones, as
// InterstitialVideoLoaded and InterstitialLoaded become members of the same class and their ids
// share one enum.
#define KIVO_ADS_INTERSTITIAL_VIDEO_EVENTS(EVENT) KIVO_ADS_VIDEO_EVENTS(EVENT, InterstitialVideo, INTERSTITIAL_VIDEO)
// The Android bridge hands these eight handlers to the Java method setVideoEvents, and the wrapper
// binds them to AdData::TYPE_VIDEO. The word Rewarded therefore appears in the event names but not
// in those two places.
#define KIVO_ADS_REWARDED_VIDEO_EVENTS(EVENT) KIVO_ADS_VIDEO_EVENTS(EVENT, RewardedVideo, REWARDED_VIDEO)
// Has the same eight rows as the videos, including Completed, but the wrapper lets a loaded
// playable serve its own type only, whereas the two video kinds serve each other's types.
#define KIVO_ADS_PLAYABLE_EVENTS(EVENT) KIVO_ADS_VIDEO_EVENTS(EVENT, Playable, PLAYABLE)
// A panel has no Closed, Completed or Cached row, and its rows are named Show and Click where the
// other kinds have Opened and Clicked. The wrapper binds PanelShow to its `opened` event and
// leaves `closed` null, which is how it tells a panel from a kind that fills the screen.
#define KIVO_ADS_PANEL_EVENTS(EVENT)                                                                                        \
  EVENT(PanelLoaded, PANEL_LOADED) EVENT(PanelShow, PANEL_SHOW) EVENT(PanelClick, PANEL_CLICK)                              \
  EVENT(PanelNoFill, PANEL_NOFILL) EVENT(PanelError, PANEL_ERROR)
// Joins the groups into 36 rows: 7 for interstitials, 8 for each of the three video-like kinds and
// 5 for panels. In `KivoAdsEvent::eventId` the values therefore run from 0 to 6, 7 to 14, 15 to
// 22, 23 to 30 and 31 to 35. A row added to an early group shifts every value after it, so the
// numbers should not be stored or sent elsewhere; use the names.
#define KIVO_ADS_AD_EVENTS(EVENT)                                                                                           \
  KIVO_ADS_INTERSTITIAL_EVENTS(EVENT) KIVO_ADS_INTERSTITIAL_VIDEO_EVENTS(EVENT) KIVO_ADS_REWARDED_VIDEO_EVENTS(EVENT)       \
  KIVO_ADS_PLAYABLE_EVENTS(EVENT) KIVO_ADS_PANEL_EVENTS(EVENT)
// Kept apart from the advertisement events because these belong to no kind and are registered one
// at a time. In the enum they follow PODUCTION_APP_ID_REQUEST, which has the value 36, so they are
// 37 and 38. The Android bridge writes their handler names by hand, so renaming a row here means
// changing the text there too.
#define KIVO_ADS_OTHER_EVENTS(EVENT) EVENT(ConversionModelUpdate, CONVERSION_MODEL_UPDATE) EVENT(LoggedNativeMessage, LOGGED_MESSAGE)
// clang-format on
