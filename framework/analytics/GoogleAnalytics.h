#pragma once

#include <string>

namespace nibbets {

// Decides whether anything may be counted at all. Its own counting was given up; the game's windows still call it.
class GoogleAnalytics {
 public:
  static bool CanSendEvent();
  static void TrackPageview(const std::string&) {}
  static void TrackEvent(const std::string&, const std::string&, const std::string&, int) {}
  static void TrackGlobalSession() {}
  static std::string GenerateUserAgent() { return {}; }
};

}  // namespace nibbets
