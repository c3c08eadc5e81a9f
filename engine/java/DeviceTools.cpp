/*
 * Registers a Java class whose methods read and write the device's values, its memory figures and
 * the settings. The plain methods return their result at once, while the request and Async methods
 * return null and send their answer through tell() to the scene object named by
 * setEventObjectName. That name is shared by the whole process, so the game has to set it before
 * it asks for anything.
 */
#include "engine/java/DeviceTools.h"

#include <random>

#include "engine/core/Static.h"
#include "engine/data/Json.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"
#include "engine/platform/TextStore.h"
#include "engine/scene/Messages.h"

namespace engine {
namespace {

Static<std::string> listeningObject;

// A null argument reads as "", a missing one throws std::out_of_range, and one of another type
// throws JavaError.
std::string text(const JavaArguments& arguments, std::size_t index) {
  return arguments.at(index).as<std::string>("argument " + std::to_string(index));
}

void tell(const std::string& key, const std::string& value) {
  sendMessage(*listeningObject, "OnReceiveNativeEvent", Json::object().set("key", key).set("value", value).dump());
}

// The inner object is dumped to text first, so the receiver has to parse JSON twice: the outer
// "value" is a string such as {"operation":"set","key":"a","value":"1"}.
void answerLater(const std::string& operation, const std::string& key, const std::string& value) {
  tell("receivedAsyncValue", Json::object().set("operation", operation).set("key", key).set("value", value).dump());
}

// The prefix keeps the game's values apart from those of the device itself.
std::string valueKey(const std::string& key) { return "value." + key; }

// Returns the identifier of this installation, 8-4-4-4-12 hexadecimal digits. It is made at the first call and then
// kept.
std::string installationId() {
  auto id = deviceValues().get("installation");
  // An empty text means that no identifier has been stored yet.
  if (!id.empty()) return id;
  std::random_device random;
  // Only each x becomes a random digit; the fixed 4 and 8 mark a random UUID (version 4) of the
  // standard variant.
  for (const char c : std::string_view("xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx")) id += c == 'x' ? "0123456789abcdef"[random() % 16] : c;
  deviceValues().set("installation", id);
  return id;
}

void addStore(JavaStandIn& tools) {
  const auto set = [](const JavaArguments& a) { deviceValues().set(valueKey(text(a, 0)), text(a, 1)); };
  const auto get = [](const JavaArguments& a) { return deviceValues().get(valueKey(text(a, 0)), text(a, 1)); };
  const auto remove = [](const JavaArguments& a) { deviceValues().remove(valueKey(text(a, 0))); };
  tools.methods["getValue"] = get;
  tools.methods["setValue"] = [set](const JavaArguments& a) { return set(a), JavaValue(); };
  tools.methods["removeValue"] = [remove](const JavaArguments& a) { return remove(a), JavaValue(); };
  // The value is read during the call, so the message carries what was stored then, even if it
  // changes before delivery.
  tools.methods["getValueAsync"] = [get](const JavaArguments& a) { return answerLater("get", text(a, 0), get(a)), JavaValue(); };
  tools.methods["setValueAsync"] = [set](const JavaArguments& a) {
    set(a);
    answerLater("set", text(a, 0), text(a, 1));
    return JavaValue();
  };
  tools.methods["removeValueAsync"] = [remove](const JavaArguments& a) {
    remove(a);
    answerLater("remove", text(a, 0), "");
    return JavaValue();
  };
}

}  // namespace

void DeviceTools::reportUnresponsive(const std::string& report) { tell("receivedANR", report); }

void DeviceTools::addTo(StandInJava& java, const std::string& className) {
  auto& tools = java.add(className);
  tools.ignore({"init", "initAnrWatchdog", "setDebugMode", "setPlatformName", "setProductionAppId", "getSharedPrefsValue"});
  // Class and instance are the same object here, so methods added to the class below are found
  // through either.
  tools.methods["getInstance"] = [&java, className](const JavaArguments&) { return JavaValue(java.open(className)); };
  tools.methods["setEventObjectName"] = [](const JavaArguments& a) { return *listeningObject = text(a, 0), JavaValue(); };
  tools.methods["requestDeviceId"] = [](const JavaArguments&) { return tell("receivedDeviceAppSetId", installationId()), JavaValue(); };
  tools.methods["requestInstallReferer"] = [](const JavaArguments&) { return tell("receivedInstallReferer", kReferrer), JavaValue(); };
  tools.methods["containsDataInPackage"] = [](const JavaArguments& a) {
    return JavaValue(settings().advertisingId && text(a, 0) == kAdvertisingPermission);
  };
  tools.methods["getCurrentlyUsedMemory"] = [](const JavaArguments&) { return JavaValue(platform().usedMemory()); };
  tools.methods["getTotalAvailableMemory"] = [](const JavaArguments&) { return JavaValue(platform().totalMemory()); };
  addStore(tools);
}

}  // namespace engine
