/*
 * A service is a number in code but a text name in saved data: SavedKeyOf builds the key of its
 * test switch from that name, while a log entry carries the number with its message and time.
 */
#pragma once

#include <string>

#include "engine/text/DateTime.h"
#include "framework/Prelude.h"

namespace nibbets {

// Test switches for the outside services, set on the testers' console, and the log that these services share.
class SDKDebug {
 public:
  // The values 8 and 10 are not used, so a position in this list is not the number of the service.
  enum class ServiceName {
    KivoAds = 0,
    Chartboost = 1,
    SuperAwesome = 2,
    Kidoz = 3,
    IronSourceMediation = 4,
    AdMobMediation = 5,
    StatsTracker = 6,
    HuaweiAds = 7,
    KivoTools = 9,
    EngineMediation = 11,
    IronSourceAnalytics = 12,
    DeepLinking = 13,
    GraviteMediation = 14,
    EngineAnalytics = 15,
    Mintegral = 16,
    OdeeoPlayOn = 17,
    Playwire = 18,
    KivoPulse = 19,
    Adverty = 20
  };

  static void InitDebugService(ServiceName service);
  static void Log(ServiceName service, const std::string& message);
  static bool IsServiceInTestMode(ServiceName service);
  static std::string NameOf(ServiceName service);
  // KivoAds gives "SDKDebugging_KivoAds_enabled" once its name is registered.
  static std::string SavedKeyOf(ServiceName service) { return "SDKDebugging_" + NameOf(service) + "_enabled"; }
  static void RegisterNames();
};

struct SDKLog {
  SDKDebug::ServiceName service_name;
  std::string message;
  DateTime date;
};

}  // namespace nibbets
