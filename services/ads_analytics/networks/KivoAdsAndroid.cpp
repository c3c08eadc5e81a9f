/*
 * Connects the C++ calls to the Java object of the library. `InitNativeBridge` first lets
 * `Connect` fetch the activity, its context and the library object, then hands over the names of
 * the handlers that Java is to call back. Those names grow from the event tables, so their order
 * is the order of the Java arguments. When a step of `Connect` fails, the objects not yet fetched
 * stay empty and later calls are dropped by the checks before them.
 */
#include "services/ads_analytics/networks/KivoAdsAndroid.h"

#include <cctype>

#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"

namespace nibbets {
namespace {

#define HANDLER(name, id) "On" #name "Callback",
const InterfaceNativeBridge::Names kInterstitialHandlers = {KIVO_ADS_INTERSTITIAL_EVENTS(HANDLER)};
const InterfaceNativeBridge::Names kInterstitialVideoHandlers = {KIVO_ADS_INTERSTITIAL_VIDEO_EVENTS(HANDLER)};
const InterfaceNativeBridge::Names kRewardedVideoHandlers = {KIVO_ADS_REWARDED_VIDEO_EVENTS(HANDLER)};
const InterfaceNativeBridge::Names kPlayableHandlers = {KIVO_ADS_PLAYABLE_EVENTS(HANDLER)};
const InterfaceNativeBridge::Names kPanelHandlers = {KIVO_ADS_PANEL_EVENTS(HANDLER)};
#undef HANDLER

}  // namespace

void KivoAdsAndroid::InitNativeBridge(const std::string& obj_name) {
  if (Platform::isEditor) return;
  // Must come before the registrations, because `Register` drops them while there is no library
  // object or activity.
  Connect();
  SetStaticEvents(obj_name, kInterstitialHandlers);
  SetVideoInterstitialEvents(obj_name, kInterstitialVideoHandlers);
  SetVideoEvents(obj_name, kRewardedVideoHandlers);
  SetPlayableEvents(obj_name, kPlayableHandlers);
  SetPanelEvents(obj_name, kPanelHandlers);
  SetProductionAppIdRequest(obj_name, "RequestProductionAppId");
  // This name and the next are written by hand and must match the methods that `KivoAds` makes
  // from KIVO_ADS_OTHER_EVENTS.
  SetConversionModelUpdated(obj_name, "OnConversionModelUpdateCallback");
  SetLoggedMessageEvent(obj_name, "OnLoggedNativeMessageCallback");
}

void KivoAdsAndroid::Connect() {
  try {
    auto& java = platform().java();
    activity = java.open(settings().playerActivityClass).get<JavaObject>("currentActivity");
    context = activity.call<JavaObject>("getApplicationContext");
    // Fetched last: if this throws, activity and context are already set, so the library object
    // must be checked as well.
    nativeBridge = java.open(settings().houseAdsClass).call<JavaObject>("getInstance", activity);
  } catch (const JavaError& error) {
    Log::warning(std::string("KivoAds: this device has no library of own advertisements: ") + error.what());
  }
}

std::string KivoAdsAndroid::JavaName(std::string operation) {
  // The cast to unsigned char is needed because tolower is undefined for negative char values.
  operation[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(operation[0])));
  return operation;
}

// `SetSpeedTestPacketUrl` works only while there is an activity, although the activity is no argument of the call.
bool KivoAdsAndroid::Accepts(const std::string& operation) const { return nativeBridge && (activity || operation != "SetSpeedTestPacketUrl"); }

void KivoAdsAndroid::Register(const std::string& method, const std::string& object, const Names& handlers) {
  if (!nativeBridge || !activity) return;
  JavaArguments arguments{object};
  arguments.insert(arguments.end(), handlers.begin(), handlers.end());
  // The number of handlers is known only at run time, so the arguments go as one list: seven
  // interstitial handlers make eight arguments with the object name first.
  nativeBridge.target()->call(method, arguments);
}

void KivoAdsAndroid::LoadPanel() {
  if (activity && context) Call("LoadPanel", activity, context);
}

void KivoAdsAndroid::ShowPanel(bool animated, AdOffset offset) {
  // Checked here and not left to `Call`, because the offset object is created from a Java class
  // before `Call` is reached.
  if (!nativeBridge || !activity || !context) return;
  const auto place = platform().java().open(JAVA_CLASS_AD_OFFSET).create();
  place.set("x", offset.x);
  place.set("y", offset.y);
  Call("ShowPanel", activity, context, animated, place);
}

void KivoAdsAndroid::HidePanel(bool animated) {
  if (activity && context) Call("HidePanel", activity, context, animated);
}

std::optional<ConversionModel> KivoAdsAndroid::GetConversionModel() {
  const auto text = Ask<std::string>({}, "getConversionModelJson");
  try {
    const auto json = Json::parse(text);
    if (json.isObject()) return fromJson<ConversionModel>(json);
  } catch (const std::exception&) {
  }
  // Text that does not parse, a value that is no object and a failed conversion all end here, so
  // callers see no exception.
  return std::nullopt;
}

}  // namespace nibbets
