/*
 * Offers static calls in two families, named after the service they send to, plus
 * `TrackEventOnce`, which reports through Google Analytics. No object is needed, as what must
 * outlast a call is kept in the saved data.
 */
#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Through which the game tells what the player does.
class AnalyticsWrapper {
 public:
  using TextParameters = std::vector<std::pair<std::string, std::string>>;

  static void GA_TrackEvent(const std::string& category, const std::string& action, const std::string& label, int value);
  static void GA_TrackEventOnce(const std::string& key, const std::string& category, const std::string& action, const std::string& label, int value);
  // Once in the life of an installation.
  static void TrackEventOnce(const std::string& key, const std::string& action);
  static void Firebase_TrackEvent(const std::string& name, const TextParameters& parameters);
  static void Firebase_TrackAdLocationEvent(const std::string& adLocation);
  static void Firebase_TrackTimeEvent(const std::string& name, bool includeABTestSuffix);
  // The key alone decides whether the event was sent before; the name only shapes the event, so
  // "shop" starts as "first_time_shop".
  static void Firebase_TrackTimeEventOnce(const std::string& key, const std::string& name, bool includeABTestSuffix = true);
  static std::string AppendABTestSuffix() { return ""; }

 private:
  static bool IsFirst(const std::string& key);
};

}  // namespace nibbets
