#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/java/JavaStandIn.h"
#include "engine/sdk/Sdk.h"
#include "engine/sdk/SimulatedSdk.h"

namespace engine {

// Stands in for the maker's library of own advertisements. Without a script it has no advertisements: every load is
// answered "no fill". Its kinds are "Interstitial", "InterstitialVideo", "RewardedVideo", "Playable" and "Panel".
class HouseAds : public Sdk<HouseAds>, public SimulatedAds {
 public:
  static void addTo(StandInJava& java, const std::string& className);
  static std::unique_ptr<HouseAds> makeDefault() { return std::make_unique<HouseAds>(); }

  bool caches = false;  // advertisements that were loaded once can be shown again from the device
  std::string error = "nothing to show";
  void click(const std::string& kind) const;

 private:
  struct Kind;
  static const std::vector<Kind>& kinds();
  static void addKind(JavaStandIn& java, const Kind& kind);
  static void addTargeting(JavaStandIn& java);

  void listen(const Kind& kind, const JavaArguments& arguments);
  void load(const std::string& kind);
  void show(const std::string& kind, bool fromCache);
  void showPanel();
  void tell(const std::string& kind, const std::string& event, const std::string& text = "") const;

  // The object that hears of one kind of advertisement, with its handler for each event.
  struct Listener {
    std::string object;
    std::map<std::string, std::string> handlers;
  };
  std::map<std::string, Listener> listeners_;
  std::map<std::string, Slot> slots_;
  std::set<std::string> cached_;
  std::vector<std::string> filters_;
  std::string campaign_;
};

}  // namespace engine
