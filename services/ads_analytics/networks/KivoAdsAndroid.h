/*
 * Turns each operation of the bridge into a Java call by name. Settings and requests are generated
 * from the tables and go through `Call`, which checks `Accepts` and makes the Java name; requests
 * pass through `CallInContext` first, which adds the context. Questions go through `Ask` and
 * handler names through `Register`, and both take the Java method name as it is. `Connect` fills
 * the three Java objects on which all of these depend, so `InitNativeBridge` has to run before
 * anything else has an effect.
 */
#pragma once

#include "engine/java/Java.h"
#include "services/ads_analytics/networks/InterfaceNativeBridge.h"

namespace nibbets {

// Calls the Java class of the maker's own advertisements. While that class is missing, calls do nothing and answers are
// empty.
class KivoAdsAndroid : public InterfaceNativeBridge {
 public:
  // Name of a Java class that is looked up at run time, so a mismatch shows only when a panel is
  // shown.
  static constexpr const char* JAVA_CLASS_AD_OFFSET = "com.zelkaro.ads.models.AdOffset";

  void InitNativeBridge(const std::string& obj_name) override;
  void Init() override { CallInContext("Init"); }

// The name of the operation is also the text of the call: SetDebugMode becomes
// Call("SetDebugMode", value), which calls setDebugMode in Java.
#define SETTING(operation, type, member) \
  void operation(type value) override { Call(#operation, value); }
  KIVO_ADS_SETTINGS(SETTING)
#undef SETTING
#define REQUEST(operation) \
  void operation() override { CallInContext(#operation); }
  KIVO_ADS_REQUESTS(REQUEST)
#undef REQUEST
  void LoadPanel() override;
  void ShowPanel(bool animated, AdOffset offset) override;
  void HidePanel(bool animated) override;

  void AddFilter(const std::string& filter) override { Call("AddFilter", filter); }
  void RemoveFilter(const std::string& filter) override { Call("RemoveFilter", filter); }
  // The Java name is written out here, since `Ask` does not change the first letter as `Call`
  // does.
  Names GetFilters() override { return Ask<Names>({}, "getFilters"); }
  void SetTargetAdCampaign(const std::string& campaign_id) override { Call("SetTargetAdCampaign", campaign_id); }
  std::string GetTargetAdCampaign() override { return Ask<std::string>({}, "getTargetAdCampaign"); }
  std::optional<ConversionModel> GetConversionModel() override;
  void Print(const std::string& tag, const std::string& message) override { Call("Print", tag, message); }

  void SetStaticEvents(const std::string& object, const Names& handlers) override { Register("setStaticEvents", object, handlers); }
  void SetVideoInterstitialEvents(const std::string& object, const Names& handlers) override {
    Register("setVideoInterstitialEvents", object, handlers);
  }
  void SetVideoEvents(const std::string& object, const Names& handlers) override { Register("setVideoEvents", object, handlers); }
  void SetPlayableEvents(const std::string& object, const Names& handlers) override { Register("setPlayableEvents", object, handlers); }
  void SetPanelEvents(const std::string& object, const Names& handlers) override { Register("setPanelEvents", object, handlers); }
  using InterfaceNativeBridge::SetConversionModelUpdated;
  using InterfaceNativeBridge::SetProductionAppIdRequest;
  // The using lines above keep the base overloads of this name visible; an override alone would
  // hide the ones that take other arguments.
  void SetProductionAppIdRequest(const std::string& object, const std::string& handler) override {
    Register("setProductionAppIdRequest", object, {handler});
  }
  void SetConversionModelUpdated(const std::string& object, const std::string& handler) override {
    // The Java method is called setConversionModelUpdate, without the final d of the operation
    // here.
    Register("setConversionModelUpdate", object, {handler});
  }
  void SetLoggedMessageEvent(const std::string& object, const std::string& handler) override { Register("setLoggedMessageEvent", object, {handler}); }

  void SetIsCappingEnabled(bool enabled) { Call("SetIsCappingEnabled", enabled); }
  // Without the library the answer is true, unlike the other questions, which answer with an empty
  // value.
  bool GetIsCappingEnabled() { return Ask(true, "getIsCappingEnabled"); }
  void SetProductionAppId(const std::string& id) { Call("SetProductionAppId", id); }
  void SetPlatformName(const std::string& name) { Call("SetPlatformName", name); }

 private:
  void Connect();
  void Register(const std::string& method, const std::string& object, const Names& handlers);

  // The Java methods have the names of the operations here, but begin with a small letter.
  static std::string JavaName(std::string operation);
  bool Accepts(const std::string& operation) const;
  template <class... Arguments>
  void Call(const std::string& operation, const Arguments&... arguments) {
    // A call that is not accepted is dropped without a log line.
    if (Accepts(operation)) nativeBridge.call(JavaName(operation), arguments...);
  }
  void CallInContext(const std::string& operation) {
    // The context is checked here because `Accepts` does not look at it.
    if (context) Call(operation, context);
  }
  template <class Result>
  Result Ask(Result otherwise, const std::string& method) {
    // `otherwise` also fixes the type of the result that is asked of Java.
    return nativeBridge ? nativeBridge.call<Result>(method) : otherwise;
  }

  // Empty until `Connect` has run. `Connect` may fill only some of them, so each method checks the
  // ones that it passes on.
  JavaObject nativeBridge, activity, context;
};

}  // namespace nibbets
