/*
 * Passes settings, requests and events between the program and the native library of the maker's
 * own ads. `InitNativeBridge` gives the library the name of the object that receives events and
 * also registers functions for them. `Init` then starts the library once and completes
 * `initialization_completion`. The coroutines at the end wait for that, so filters and the target
 * campaign can be asked for before the start.
 */
#include "services/ads_analytics/networks/KivoAds.h"

#include "services/ads_analytics/AdServices.h"

namespace nibbets {

// Makes the handlers callable by name. The tables supply the names, so each event in them needs a
// matching `On...Callback` method.
void KivoAds::describe(Type<KivoAds>& type) {
#define HANDLER(name, id) type.method("On" #name "Callback", &KivoAds::On##name##Callback);
  KIVO_ADS_AD_EVENTS(HANDLER)
  KIVO_ADS_OTHER_EVENTS(HANDLER)
#undef HANDLER
}

void KivoAds::onCreated() {
  if (instance && instance->object == object) return;
  // Only the component that claims `instance` makes its object survive scene changes.
  if (instance.claim(this)) object->surviveSceneChanges();
}

// Needs `instance` to be claimed, since the name of its object is passed on.
void KivoAds::InitNativeBridge() {
  kivoAds->InitNativeBridge(instance->object->name);
  setEventCallbacks();
}

// Registers functions as handlers, for platforms whose library cannot call handlers by name.
void KivoAds::setEventCallbacks() {
// Builds each list in the order of its table, and that order is what tells the callbacks apart.
#define CALLBACK(name, id) [this](const std::string& text) { On##name##Callback(text); },
  kivoAds->SetInterstitialEventCallbacks({KIVO_ADS_INTERSTITIAL_EVENTS(CALLBACK)});
  kivoAds->SetInterstitialVideoEventCallbacks({KIVO_ADS_INTERSTITIAL_VIDEO_EVENTS(CALLBACK)});
  kivoAds->SetRewardedVideoEventCallbacks({KIVO_ADS_REWARDED_VIDEO_EVENTS(CALLBACK)});
  kivoAds->SetPlayableEventCallbacks({KIVO_ADS_PLAYABLE_EVENTS(CALLBACK)});
  kivoAds->SetPanelEventCallbacks({KIVO_ADS_PANEL_EVENTS(CALLBACK)});
#undef CALLBACK
  kivoAds->SetConversionModelUpdated([this](const std::string& text) { OnConversionModelUpdateCallback(text); });
  kivoAds->SetMessageLoggedEventCallback([this](const std::string& text) { OnLoggedNativeMessageCallback(text); });
}

void KivoAds::Init() {
  if (*initialized) return;
  kivoAds->Init();
  initialized = true;
  // Releases the waiting coroutines, so it has to come after the library has been started.
  initialization_completion->set(true);
}

void KivoAds::ShowPanel(bool animated) {
  // The offset is read when the action runs, not when the panel is asked for.
  WhenStarted([=] { kivoAds->ShowPanel(animated, AdServices::GetPanelAdOffset()); });
}

// ---- What waits for the start

Async<> KivoAds::AddFilter(std::string filter) {
  co_await *initialization_completion;
  kivoAds->AddFilter(filter);
}

// The filter is taken by value, since it must still exist after the wait.
Async<> KivoAds::RemoveFilter(std::string filter) {
  co_await *initialization_completion;
  kivoAds->RemoveFilter(filter);
}

// The caller has to await the result, which comes only after the start.
Async<std::vector<std::string>> KivoAds::GetFilters() {
  co_await *initialization_completion;
  co_return kivoAds->GetFilters();
}

Async<> KivoAds::SetTargetAdCampaign(std::string campaign_id) {
  co_await *initialization_completion;
  kivoAds->SetTargetAdCampaign(campaign_id);
}

Async<std::string> KivoAds::GetTargetAdCampaign() {
  co_await *initialization_completion;
  co_return kivoAds->GetTargetAdCampaign();
}

}  // namespace nibbets
