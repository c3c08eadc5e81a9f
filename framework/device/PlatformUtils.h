#pragma once

#include <string>

namespace nibbets {

class PlatformUtils {
 public:
  // This build always counts as the Android one, whatever it runs on: configurations and trackers know it so.
  static std::string GetCurrentPlatformName(const std::string& = "") { return "android"; }
};

}  // namespace nibbets
