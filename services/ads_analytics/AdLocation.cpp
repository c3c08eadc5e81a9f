/*
 * Gives the places of the game their keywords and sorts some of them into two groups, forced and
 * soft. Places are matched by the text of the keyword, so these strings must equal the ones that
 * the configuration uses. AdServices asks for the group before a show: forced places must wait for
 * timers, and soft ones stay open in the paid edition. A keyword on neither list is neither forced
 * nor soft.
 */
#include "services/ads_analytics/AdLocation.h"

namespace nibbets {

const AdLocationKeyword AdLocation::KEYWORD_START = "start";
const AdLocationKeyword AdLocation::KEYWORD_BETWEEN_SCENES = "between_scenes";
const AdLocationKeyword AdLocation::KEYWORD_MOVIE_THEATER = "movie_theater";
const AdLocationKeyword AdLocation::KEYWORD_SCENE_BANNER = "scene_banner";
// The value is not the name in small letters: `forced` is one keyword of the forced group, not the
// group itself.
const AdLocationKeyword AdLocation::KEYWORD_BRANCH_END = "forced";
const AdLocationKeyword AdLocation::KEYWORD_PURCHASE_BRANCH = "purchase_branch";
const AdLocationKeyword AdLocation::KEYWORD_PURCHASE_UNLOCK_ALL = "purchase_unlock_all";
const AdLocationKeyword AdLocation::KEYWORD_PURCHASE_TIME_LIMIT = "purchase_time_limit";
const AdLocationKeyword AdLocation::KEYWORD_DRESS_UP_ITEM = "dressup_item";
const AdLocationKeyword AdLocation::KEYWORD_DECORATE_ITEM = "decorate_item";
const AdLocationKeyword AdLocation::KEYWORD_DRAWING_COLOR = "drawing_color";
const AdLocationKeyword AdLocation::KEYWORD_DRAWING_ITEM = "drawing_item";
const AdLocationKeyword AdLocation::KEYWORD_MAIN_MAP_PANEL = "main_map_panel";
const AdLocationKeyword AdLocation::KEYWORD_MAP_PANEL = "map_panel";
const AdLocationKeyword AdLocation::KEYWORD_START_PANEL = "start_panel";
const AdLocationKeyword AdLocation::KEYWORD_PURCHASE_LIVE = "purchase_live";
const AdLocationKeyword AdLocation::KEYWORD_INCREASE_STATUS = "increase_status";
const AdLocationKeyword AdLocation::KEYWORD_DRAG_ITEM = "drag_and_drop_item";
const AdLocationKeyword AdLocation::KEYWORD_REWARD_COINS = "reward_coins";
const AdLocationKeyword AdLocation::KEYWORD_DOUBLE_COINS = "double_coins";
const AdLocationKeyword AdLocation::KEYWORD_TOOL_UNLOCK = "tool_unlock";
const AdLocationKeyword AdLocation::KEYWORD_NOT_ENOUGH_COINS = "not_enough_coins";
const AdLocationKeyword AdLocation::KEYWORD_TIMED_GIFT = "timed_gift";
const AdLocationKeyword AdLocation::KEYWORD_CUSTOM_MORE_APPS = "custom_more_apps";
const AdLocationKeyword AdLocation::KEYWORD_WATCH_AD_BUTTON = "watch_ad_button";
const AdLocationKeyword AdLocation::KEYWORD_BRANCH_START_END = "branch_start_end";
const AdLocationKeyword AdLocation::KEYWORD_IN_GAME = "in_game";
const AdLocationKeyword AdLocation::KEYWORD_DEBUG_CONSOLE = "debug_console";

// Compares the characters, not the addresses, and minds upper and lower case.
static bool IsOneOf(const std::string& location, std::initializer_list<const char*> keywords) {
  for (auto* keyword : keywords)
    if (location == keyword) return true;
  return false;
}

// The literals repeat values of the constants above, so a keyword that changes there must change
// here too.
bool AdLocation::IsLocationForced(const std::string& location) {
  return IsOneOf(location, {"start", "between_scenes", "forced", "branch_start_end"});
}
bool AdLocation::IsLocationSoft(const std::string& location) {
  return IsOneOf(location, {"start_panel", "main_map_panel", "map_panel", "movie_theater"});
}

}  // namespace nibbets
