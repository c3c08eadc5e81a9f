#pragma once

#include <string>

#include "engine/java/JavaStandIn.h"

namespace engine {

// Stands in for the device library that knows the installation: its identifier, where it came from, its memory and a
// small store of values. Most answers come as messages in a later frame.
class DeviceTools {
 public:
  static void addTo(StandInJava& java, const std::string& className);
  // Acts as if the library's watchdog had found the game not responding.
  static void reportUnresponsive(const std::string& report);

  static constexpr const char* kReferrer = "utm_source=google-play&utm_medium=organic";
  static constexpr const char* kAdvertisingPermission = "com.google.android.gms.permission.AD_ID";
};

}  // namespace engine
