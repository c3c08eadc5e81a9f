#pragma once

#include <string>

namespace nibbets {

class PlatformUtils {
 public:
  // Always "android", also on other systems: configurations and trackers know this build by that name.
  static std::string GetCurrentPlatformName(const std::string& = "") { return "android"; }
};

}  // namespace nibbets
