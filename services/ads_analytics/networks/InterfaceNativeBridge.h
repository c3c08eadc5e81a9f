#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "services/ads_analytics/AdData.h"
#include "services/ads_analytics/analytics/ConversionModel.h"
#include "services/ads_analytics/networks/KivoAdsTables.h"

namespace nibbets {

// The bridge to the library of the maker's own advertisements, which differs by platform. Calls that a platform does
// not need do nothing there.
class InterfaceNativeBridge {
 public:
  using EventCallbackDelegate = std::function<void(const std::string& text)>;
  using Callbacks = std::vector<EventCallbackDelegate>;  // in the order of the tables
  using Names = std::vector<std::string>;

  virtual ~InterfaceNativeBridge() = default;
  virtual void InitNativeBridge(const std::string& /*obj_name*/) {}
  virtual void InitSharedData(const std::string& /*suite_name*/) {}
  virtual void Init() {}
  virtual void TrackInstall() {}

#define SETTING(operation, type, member) \
  virtual void operation(type) {}
  KIVO_ADS_SETTINGS(SETTING)
#undef SETTING
#define REQUEST(operation) \
  virtual void operation() {}
  KIVO_ADS_REQUESTS(REQUEST)
#undef REQUEST
  virtual void LoadPanel() {}
  virtual void ShowPanel(bool /*animated*/, AdOffset) {}
  virtual void HidePanel(bool /*animated*/) {}

  virtual void AddFilter(const std::string&) {}
  virtual void RemoveFilter(const std::string&) {}
  virtual Names GetFilters() { return {}; }
  virtual void SetTargetAdCampaign(const std::string& /*campaign_id*/) {}
  virtual std::string GetTargetAdCampaign() { return {}; }
  virtual std::optional<ConversionModel> GetConversionModel() { return {}; }
  virtual void Print(const std::string& /*tag*/, const std::string& /*message*/) {}

  // For platforms whose library calls the handlers of an object by their names.
  virtual void SetStaticEvents(const std::string& /*object*/, const Names&) {}
  virtual void SetVideoInterstitialEvents(const std::string& /*object*/, const Names&) {}
  virtual void SetVideoEvents(const std::string& /*object*/, const Names&) {}
  virtual void SetPlayableEvents(const std::string& /*object*/, const Names&) {}
  virtual void SetPanelEvents(const std::string& /*object*/, const Names&) {}
  virtual void SetProductionAppIdRequest(const std::string& /*object*/, const std::string& /*handler*/) {}
  virtual void SetConversionModelUpdated(const std::string& /*object*/, const std::string& /*handler*/) {}
  virtual void SetLoggedMessageEvent(const std::string& /*object*/, const std::string& /*handler*/) {}
  // For platforms whose library calls functions.
  virtual void SetInterstitialEventCallbacks(const Callbacks&) {}
  virtual void SetInterstitialVideoEventCallbacks(const Callbacks&) {}
  virtual void SetRewardedVideoEventCallbacks(const Callbacks&) {}
  virtual void SetPlayableEventCallbacks(const Callbacks&) {}
  virtual void SetPanelEventCallbacks(const Callbacks&) {}
  virtual void SetProductionAppIdRequest(const EventCallbackDelegate&) {}
  virtual void SetConversionModelUpdated(const EventCallbackDelegate&) {}
  virtual void SetMessageLoggedEventCallback(const EventCallbackDelegate&) {}
};

}  // namespace nibbets
