/*
 * Gives the services text names and builds their test switches on them. RegisterNames fills the
 * type registry, NameOf reads it back, and the saved key that IsServiceInTestMode looks up
 * contains the result, so the names must be registered before a switch is read or written. Debug
 * services and log messages are handed on to ConsoleListener, the messages with the current time.
 */
#include "framework/SDKDebug.h"

#include "framework/ConsoleListener.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void SDKDebug::RegisterNames() {
  using enum ServiceName;
  // These texts become part of the saved keys, so changing one would leave a stored switch behind
  // under its old key. A value without an entry here is known by its number only.
  Types::enumeration<ServiceName>("SDKDebug.ServiceName", {{"KivoAds", KivoAds},
                                                           {"Chartboost", Chartboost},
                                                           {"SuperAwesome", SuperAwesome},
                                                           {"Kidoz", Kidoz},
                                                           {"IronSourceMediation", IronSourceMediation},
                                                           {"AdMobMediation", AdMobMediation},
                                                           {"StatsTracker", StatsTracker},
                                                           {"HuaweiAds", HuaweiAds},
                                                           {"KivoTools", KivoTools},
                                                           {"EngineMediation", EngineMediation},
                                                           {"IronSourceAnalytics", IronSourceAnalytics},
                                                           {"DeepLinking", DeepLinking},
                                                           {"GraviteMediation", GraviteMediation},
                                                           {"EngineAnalytics", EngineAnalytics},
                                                           {"Mintegral", Mintegral},
                                                           {"OdeeoPlayOn", OdeeoPlayOn},
                                                           {"Playwire", Playwire},
                                                           {"KivoPulse", KivoPulse},
                                                           {"Adverty", Adverty}});
}

std::string SDKDebug::NameOf(ServiceName service) {
  const auto* names = EnumInfo::of(typeid(ServiceName));
  // Without a registered name the number stands in: HuaweiAds would give "7", and its saved key
  // would be "SDKDebugging_7_enabled".
  const auto* name = names ? names->nameOf(static_cast<int>(service)) : nullptr;
  return name ? *name : std::to_string(static_cast<int>(service));
}

void SDKDebug::InitDebugService(ServiceName service) { ConsoleListener::AddDebugService(service); }
void SDKDebug::Log(ServiceName service, const std::string& message) { ConsoleListener::AddLog({service, message, DateTime::now()}); }
// With 0 as the default, a service stays out of test mode until 1 is stored under its key.
bool SDKDebug::IsServiceInTestMode(ServiceName service) { return SavedData::ReadInt(SavedKeyOf(service), 0) == 1; }

}  // namespace nibbets
