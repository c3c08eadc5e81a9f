/*
 * Looks up the player's activity and the Java tools object, then starts the library and reads
 * values from it.
 */
#include "framework/device/KivoToolsAndroid.h"

#include "engine/core/Log.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"

namespace nibbets {

void KivoToolsAndroid::Init(const std::string& eventObjectName) {
  // A search that found no library leaves nativeBridge empty, so a later Init tries again.
  if (!nativeBridge) SetUp(eventObjectName);
  Call("init", activity, context);
  Call("initAnrWatchdog", WATCHDOG_TIMEOUT);
}

void KivoToolsAndroid::SetUp(const std::string& eventObjectName) {
  try {
    auto& java = engine::platform().java();
    activity = java.open(engine::settings().playerActivityClass).get<engine::JavaObject>("currentActivity");
    context = activity.call<engine::JavaObject>("getApplicationContext");
    nativeBridge = java.open(engine::settings().toolsClass).call<engine::JavaObject>("getInstance", activity);
    // Has to follow both assignments, since Call does nothing until activity and nativeBridge are
    // set.
    Call("setEventObjectName", eventObjectName);
  } catch (const engine::JavaError& error) {
    engine::Log::warning(std::string("KivoTools: this device has no tools library: ") + error.what());
  }
}

std::string KivoToolsAndroid::GetValue(const std::string& key, const std::string& otherwise) {
  const auto value = Ask<std::string>("", "getValue", key, otherwise);
  // An empty answer, including the one Ask gives without a library, counts as a missing value.
  return value.empty() ? otherwise : value;
}

}  // namespace nibbets
