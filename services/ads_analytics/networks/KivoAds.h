#pragma once

#include "engine/core/Async.h"
#include "framework/Prelude.h"
#include "services/ads_analytics/networks/KivoAdsAndroid.h"
#include "services/ads_analytics/networks/KivoAdsEvent.h"

namespace nibbets {

// The only way to the library of the maker's own advertisements. It passes calls on to the library and raises an event
// for each thing that the library reports; the library calls the handlers of this component by their names. Calls
// before the library has started are dropped, except filters and campaigns, which wait for the start.
class KivoAds : public Component {
 public:
  static inline Single<KivoAds> instance;
  static bool is_initialized() { return *initialized; }

  void InitNativeBridge();
  void initSharedData(const std::string& suite_name) { kivoAds->InitSharedData(suite_name); }
  void Init();
  void TrackInstall() { kivoAds->TrackInstall(); }

#define SETTING(operation, type, member) \
  void operation(type value) { kivoAds->operation(value); }
  KIVO_ADS_SETTINGS(SETTING)
#undef SETTING
#define REQUEST(operation)                     \
  void operation() {                           \
    WhenStarted([] { kivoAds->operation(); }); \
  }
  KIVO_ADS_REQUESTS(REQUEST)
#undef REQUEST
  void LoadPanel() {
    WhenStarted([] { kivoAds->LoadPanel(); });
  }
  void ShowPanel(bool animated);
  void HidePanel(bool animated) {
    WhenStarted([=] { kivoAds->HidePanel(animated); });
  }

  static Async<> AddFilter(std::string filter);
  static Async<> RemoveFilter(std::string filter);
  static Async<std::vector<std::string>> GetFilters();
  static Async<> SetTargetAdCampaign(std::string campaign_id);  // "" for none
  static Async<std::string> GetTargetAdCampaign();

  std::optional<ConversionModel> GetConversionModel() { return kivoAds->GetConversionModel(); }
  void Print(const std::string& tag, const std::string& message) { kivoAds->Print(tag, message); }

#define EVENT(name, id)                             \
  static inline StaticEvent<KivoAdsEvent> On##name; \
  void On##name##Callback(std::string text) { On##name(KivoAdsEvent{KivoAdsEvent::id, std::move(text)}); }
  KIVO_ADS_AD_EVENTS(EVENT)
  KIVO_ADS_OTHER_EVENTS(EVENT)
#undef EVENT

  void onCreated() override;
  static void describe(Type<KivoAds>& type);

 private:
  void setEventCallbacks();
  template <class Request>
  static void WhenStarted(Request request) {
    if (*initialized) request();
  }

  static inline Static<KivoAdsAndroid> kivoAds;
  static inline Static<bool> initialized;
  static inline Static<Signal<bool>> initialization_completion;
};

}  // namespace nibbets
