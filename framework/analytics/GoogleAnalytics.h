#pragma once

#include <string>

namespace nibbets {

// `CanSendEvent` decides for all analytics whether events may be sent. The other methods do nothing: this service was
// given up, but the game's windows still call it.
class GoogleAnalytics {
 public:
  static bool CanSendEvent();
  static void TrackPageview(const std::string&) {}
  static void TrackEvent(const std::string&, const std::string&, const std::string&, int) {}
  static void TrackGlobalSession() {}
  static std::string GenerateUserAgent() { return {}; }
};

}  // namespace nibbets
