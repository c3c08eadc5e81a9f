#pragma once

#include <memory>
#include <optional>
#include <string>

namespace nibbets {

class AdData;

struct AdLocationKeyword {
  std::string keyword;
  AdLocationKeyword(std::string keyword) : keyword(std::move(keyword)) {}
  AdLocationKeyword(const char* keyword) : keyword(keyword) {}
  const std::string& getKeyword() const { return keyword; }
};

// One configured advertisement of a place in the game, and the places that the game knows by name.
class AdLocation {
 public:
  static const AdLocationKeyword KEYWORD_START, KEYWORD_BETWEEN_SCENES, KEYWORD_MOVIE_THEATER, KEYWORD_SCENE_BANNER, KEYWORD_BRANCH_END,
      KEYWORD_PURCHASE_BRANCH, KEYWORD_PURCHASE_UNLOCK_ALL, KEYWORD_PURCHASE_TIME_LIMIT, KEYWORD_DRESS_UP_ITEM, KEYWORD_DECORATE_ITEM,
      KEYWORD_DRAWING_COLOR, KEYWORD_DRAWING_ITEM, KEYWORD_MAIN_MAP_PANEL, KEYWORD_MAP_PANEL, KEYWORD_START_PANEL, KEYWORD_PURCHASE_LIVE,
      KEYWORD_INCREASE_STATUS, KEYWORD_DRAG_ITEM, KEYWORD_REWARD_COINS, KEYWORD_DOUBLE_COINS, KEYWORD_TOOL_UNLOCK, KEYWORD_NOT_ENOUGH_COINS,
      KEYWORD_TIMED_GIFT, KEYWORD_CUSTOM_MORE_APPS, KEYWORD_WATCH_AD_BUTTON, KEYWORD_BRANCH_START_END, KEYWORD_IN_GAME, KEYWORD_DEBUG_CONSOLE;

  AdLocationKeyword keyword;
  int location_id = 0;
  int campaign_id = 0;
  int ad_id = 0;
  double fill_rate = 0;
  int priority = 0;  // lower numbers come first
  std::shared_ptr<AdData> ad;

  // Forced places show advertisements that the player did not ask for, with a minimum time between them; soft places
  // also show advertisements in the paid edition.
  static std::optional<std::string> KeywordOf(const AdLocation* location) {
    return location ? std::optional(location->keyword.keyword) : std::nullopt;
  }
  static bool IsLocationForced(const std::string& location);
  static bool IsLocationSoft(const std::string& location);
};

}  // namespace nibbets
