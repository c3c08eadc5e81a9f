#include "engine/java/HouseAds.h"

#include "engine/scene/Messages.h"

namespace engine {
namespace {

// Who asked to be told, and under which name, when a load finds nothing.
struct Listener {
  std::string object;
  std::string noFill;
};
using Listeners = std::map<std::string, Listener>;

// `place`: where the "no fill" handler stands after the object's name.
void addKind(JavaStandIn& ads, const std::shared_ptr<Listeners>& listeners, const std::string& kind,
             const std::string& registration, std::size_t place) {
  ads.methods[registration] = [=](const JavaArguments& a) {
    (*listeners)[kind] = {a.at(0).as<std::string>("object"), a.at(place).as<std::string>("handler")};
    return JavaValue();
  };
  ads.methods["load" + kind] = [=](const JavaArguments&) {
    if (const auto found = listeners->find(kind); found != listeners->end())
      sendMessage(found->second.object, found->second.noFill);
    return JavaValue();
  };
  ads.ignore({"show" + kind, "showCached" + kind});
}

// Everything about how often which ad may come again is told to the library as one of these.
void addCapping(JavaStandIn& ads) {
  for (const std::string subject : {"Campaign", "Creative", "Game"})
    ads.ignore({"set" + subject + "CappingState", "set" + subject + "InRowCappingState",
                "set" + subject + "MaxLoadsCappingState", "setCappingPer" + subject});
  ads.ignore({"setCampaignsCappedByAdType", "setCreativeCappedByAdType", "setGamesCappedByAdType",
              "setCampaignsInRowLimit", "setCreativeInRowLimit", "setGameInRowLimit", "setIsCappingEnabled"});
}

}  // namespace

void HouseAds::addTo(StandInJava& java, const std::string& className) {
  auto& ads = java.add(className);
  ads.methods["getInstance"] = [&java, className](const JavaArguments&) { return JavaValue(java.open(className)); };
  const auto listeners = std::make_shared<Listeners>();
  addKind(ads, listeners, "Interstitial", "setStaticEvents", 5);
  addKind(ads, listeners, "InterstitialVideo", "setVideoInterstitialEvents", 6);
  addKind(ads, listeners, "RewardedVideo", "setVideoEvents", 6);
  addKind(ads, listeners, "Playable", "setPlayableEvents", 6);
  addKind(ads, listeners, "Panel", "setPanelEvents", 4);
  addCapping(ads);
  ads.methods["getFilters"] = [](const JavaArguments&) { return JavaValue(std::vector<std::string>()); };
  ads.methods["getTargetAdCampaign"] = [](const JavaArguments&) { return JavaValue(""); };
  ads.methods["getIsCappingEnabled"] = [](const JavaArguments&) { return JavaValue(true); };
  ads.ignore({"init",
              "setDebugMode",
              "setCacheIdleTimeout",
              "setCacheFailedTimeout",
              "setCacheHandleTimeout",
              "setConnectionSpeedLimit",
              "setConnectionTimeout",
              "setSpeedTestPacketUrl",
              "setSpeedTestPacketSize",
              "setVastUrl",
              "addFilter",
              "removeFilter",
              "setTargetAdCampaign",
              "getConversionModelJson",
              "setCacheStaticLimit",
              "setCacheVideoLimit",
              "setCachePanelLimit",
              "setCachedAdsQueueLimit",
              "setAutoCacheStaticState",
              "setAutoCacheVideoState",
              "setAutoCachePanelState",
              "setCachedAdsQueueState",
              "interstitialVideoDuration",
              "setCloseableVideo",
              "hidePanel",
              "print",
              "setInstallTrackingUrl",
              "setSingularEnabled",
              "setProductionAppIdRequest",
              "setConversionModelUpdate",
              "setLoggedMessageEvent",
              "setProductionAppId",
              "setPlatformName"});
  auto& offset = java.add("com.zelkaro.ads.models.AdOffset");
  offset.fields = {{"x", 0}, {"y", 0}};
}

}  // namespace engine
