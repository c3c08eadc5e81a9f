#include "engine/java/DeviceLibraries.h"

#include "engine/java/Browser.h"
#include "engine/java/DeviceTools.h"
#include "engine/java/HouseAds.h"
#include "engine/platform/Settings.h"

namespace engine {
namespace {

void addPlayerActivity(StandInJava& java, const std::string& className) {
  auto& activity = java.add(className);
  java.add("android.content.Context");
  // The methods refer to the bridge itself, so it must outlive them and keep its address.
  activity.methods["getApplicationContext"] = [&java](const JavaArguments&) { return JavaValue(java.open("android.content.Context")); };
  // The method is added first because create() copies the methods that exist at that moment.
  activity.fields["currentActivity"] = activity.create();
}

}  // namespace

std::unique_ptr<StandInJava> makeDeviceLibraries() {
  auto java = std::make_unique<StandInJava>();
  const auto& names = settings();
  if (!names.playerActivityClass.empty()) addPlayerActivity(*java, names.playerActivityClass);
  if (!names.toolsClass.empty()) DeviceTools::addTo(*java, names.toolsClass);
  if (!names.houseAdsClass.empty()) HouseAds::addTo(*java, names.houseAdsClass);
  if (!names.browserClass.empty()) Browser::addTo(*java, names.browserClass);
  return java;
}

}  // namespace engine
