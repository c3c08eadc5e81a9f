/*
 * Imitates an advertisement library by answering its load and show calls with messages to the
 * game. For each kind the game first registers an object and its handlers, then loads, then shows;
 * the script decides which events follow. The Java methods look up current() at each call instead
 * of keeping an instance. Listeners, slots and cached kinds are all keyed by the name of the kind.
 */
#include "engine/java/HouseAds.h"

#include <algorithm>

#include "engine/scene/Messages.h"

namespace engine {

// One kind of advertisement. `events` are in the order in which `registration` expects their handlers, after the name
// of the listening object.
struct HouseAds::Kind {
  // Also the ending of the Java method names: "Playable" gives loadPlayable, showPlayable and
  // showCachedPlayable.
  std::string name;
  std::string registration;
  std::vector<std::string> events;
};

// The list is static because the methods made by addKind keep references to its elements for as
// long as they exist.
const std::vector<HouseAds::Kind>& HouseAds::kinds() {
  // The order is part of the interface, since handlers are matched by position. Interstitial
  // differs from the videos: it has "clicked" before "closed" and no "completed".
  static const std::vector<std::string> videoEvents = {"loaded", "opened", "closed", "completed", "clicked", "no fill", "error", "cached"};
  static const std::vector<Kind> all = {{"Interstitial", "setStaticEvents", {"loaded", "opened", "clicked", "closed", "no fill", "error", "cached"}},
                                        {"InterstitialVideo", "setVideoInterstitialEvents", videoEvents},
                                        {"RewardedVideo", "setVideoEvents", videoEvents},
                                        {"Playable", "setPlayableEvents", videoEvents},
                                        {"Panel", "setPanelEvents", {"loaded", "show", "clicked", "no fill", "error"}}};
  return all;
}

// ---- Loading and showing

void HouseAds::listen(const Kind& kind, const JavaArguments& arguments) {
  // Argument 0 is the object, so event i has its handler in argument i + 1: for Panel, "clicked"
  // is event 2 and takes argument 3. A missing argument throws before the earlier listener is
  // replaced.
  Listener listener{arguments.at(0).as<std::string>("object"), {}};
  for (std::size_t i = 0; i < kind.events.size(); ++i) listener.handlers[kind.events[i]] = arguments.at(i + 1).as<std::string>("handler");
  listeners_[kind.name] = std::move(listener);
}

// Events without a listener or handler are dropped, so callers need not know which events a kind
// has. An Interstitial that completes, for example, sends no "completed".
void HouseAds::tell(const std::string& kind, const std::string& event, const std::string& text) const {
  const auto listener = listeners_.find(kind);
  if (listener == listeners_.end()) return;
  const auto handler = listener->second.handlers.find(event);
  if (handler != listener->second.handlers.end()) sendMessage(listener->second.object, handler->second, text);
}

void HouseAds::load(const std::string& kind) {
  // A silent script gives no answer at all and leaves the slot as it was.
  if (script == AdScript::Silent) return;
  // Every other script except NoFill loads, even Refused, which fails only when the advertisement
  // is shown. NoFill also clears what an earlier load had left.
  const bool loaded = script != AdScript::NoFill;
  slots_[kind].loaded = loaded;
  tell(kind, loaded ? "loaded" : "no fill");
  if (!loaded || !caches) return;
  // Nothing here takes a kind out of this set again, so one cached load serves any number of
  // cached shows.
  cached_.insert(kind);
  tell(kind, "cached");
}

void HouseAds::show(const std::string& kind, bool fromCache) {
  // Built anew for each call, so a show from the cache leaves the normal slot of this kind
  // untouched.
  Slot cached{cached_.contains(kind)};
  SimulatedAds::show(
      fromCache ? cached : slots_[kind], "House ads", [this, kind] { tell(kind, "error", error); },
      [this, kind](bool completed) {
        // The game hears "opened", then "completed" only if it was watched to the end, then
        // "closed" in either case.
        tell(kind, "opened");
        if (completed) tell(kind, "completed");
        tell(kind, "closed");
      });
}

// A panel lies beside the game, which goes on while it is shown.
void HouseAds::showPanel() {
  if (script == AdScript::Silent) return;
  // Showing uses up the load: a second showPanel without a new load is answered with "error". A
  // refused panel is used up as well, but a silent script returns before this and keeps it.
  const bool loaded = std::exchange(slots_["Panel"].loaded, false);
  if (loaded && script != AdScript::Refused)
    tell("Panel", "show");
  else
    tell("Panel", "error", error);
}

void HouseAds::click(const std::string& kind) const { tell(kind, "clicked"); }

// ---- The library's Java methods

void HouseAds::addKind(JavaStandIn& java, const Kind& kind) {
  // Wraps an action without a result into a Java method that returns null.
  const auto add = [&](const std::string& method, std::function<void(const JavaArguments&)> act) {
    java.methods[method] = [act = std::move(act)](const JavaArguments& arguments) {
      act(arguments);
      return JavaValue();
    };
  };
  add(kind.registration, [&kind](const JavaArguments& a) { current().listen(kind, a); });
  add("load" + kind.name, [&kind](const JavaArguments&) { current().load(kind.name); });
  // A panel gets no cached variant and no full-screen show, so its methods end here.
  if (kind.name == "Panel") return add("showPanel", [](const JavaArguments&) { current().showPanel(); });
  add("show" + kind.name, [&kind](const JavaArguments&) { current().show(kind.name, false); });
  add("showCached" + kind.name, [&kind](const JavaArguments&) { current().show(kind.name, true); });
}

// Filters and campaign are only kept to be read back; load and show do not look at them.
void HouseAds::addTargeting(JavaStandIn& java) {
  java.methods["addFilter"] = [](const JavaArguments& a) {
    current().filters_.push_back(a.at(0).as<std::string>("filter"));
    return JavaValue();
  };
  java.methods["removeFilter"] = [](const JavaArguments& a) {
    // Removes every equal entry, so a filter that was added twice is gone after one call. An
    // unknown filter changes nothing.
    std::erase(current().filters_, a.at(0).as<std::string>("filter"));
    return JavaValue();
  };
  java.methods["getFilters"] = [](const JavaArguments&) { return JavaValue(current().filters_); };
  java.methods["setTargetAdCampaign"] = [](const JavaArguments& a) {
    current().campaign_ = a.at(0).as<std::string>("campaign");
    return JavaValue();
  };
  java.methods["getTargetAdCampaign"] = [](const JavaArguments&) { return JavaValue(current().campaign_); };
}

// Ignores the settings for how often an advertisement may be repeated, since the stand-in never limits that.
static void addCapping(JavaStandIn& ads) {
  // For "Game" this gives setGameCappingState, setGameInRowCappingState,
  // setGameMaxLoadsCappingState and setCappingPerGame.
  for (const std::string subject : {"Campaign", "Creative", "Game"})
    ads.ignore({"set" + subject + "CappingState", "set" + subject + "InRowCappingState", "set" + subject + "MaxLoadsCappingState",
                "setCappingPer" + subject});
  ads.ignore({"setCampaignsCappedByAdType", "setCreativeCappedByAdType", "setGamesCappedByAdType", "setCampaignsInRowLimit", "setCreativeInRowLimit",
              "setGameInRowLimit", "setIsCappingEnabled"});
  // Stays true whatever the game passes to setIsCappingEnabled, which is ignored above.
  ads.methods["getIsCappingEnabled"] = [](const JavaArguments&) { return JavaValue(true); };
}

void HouseAds::addTo(StandInJava& java, const std::string& className) {
  auto& ads = java.add(className);
  ads.methods["getInstance"] = [&java, className](const JavaArguments&) { return JavaValue(java.open(className)); };
  for (auto& kind : kinds()) addKind(ads, kind);
  addTargeting(ads);
  addCapping(ads);
  // Ignored getters return null, which a caller asking for text reads as "".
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
  // New offsets copy these fields. Starting them as integers makes JavaStandIn::set reject values
  // of another type.
  offset.fields = {{"x", 0}, {"y", 0}};
}

}  // namespace engine
