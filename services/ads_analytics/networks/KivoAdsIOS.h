/*
 * Stores callbacks in static slots, one for each advertisement event and three for the other
 * messages. Each setter for a group of events expands its table into a list of slot addresses, and
 * `Keep` copies the callbacks into them by position. The slots are static, so all instances share
 * them and a later registration replaces an earlier one.
 */
#pragma once

#include "services/ads_analytics/networks/InterfaceNativeBridge.h"

namespace nibbets {

// Keeps the functions that a library on iOS would call.
class KivoAdsIOS : public InterfaceNativeBridge {
 public:
#define SLOT(name, id) static inline Static<EventCallbackDelegate> On##name##Callback;
  KIVO_ADS_AD_EVENTS(SLOT)
#undef SLOT
  static inline Static<EventCallbackDelegate> OnProductionAppIdRequest, OnConversionModelUpdated, OnMessageLoggedCallback;

// Yields the address of a slot, so that `Keep` writes to the slot itself and not to a copy.
#define SLOT(name, id) &*On##name##Callback,
  void SetInterstitialEventCallbacks(const Callbacks& callbacks) override { Keep({KIVO_ADS_INTERSTITIAL_EVENTS(SLOT)}, callbacks); }
  void SetInterstitialVideoEventCallbacks(const Callbacks& callbacks) override { Keep({KIVO_ADS_INTERSTITIAL_VIDEO_EVENTS(SLOT)}, callbacks); }
  void SetRewardedVideoEventCallbacks(const Callbacks& callbacks) override { Keep({KIVO_ADS_REWARDED_VIDEO_EVENTS(SLOT)}, callbacks); }
  void SetPlayableEventCallbacks(const Callbacks& callbacks) override { Keep({KIVO_ADS_PLAYABLE_EVENTS(SLOT)}, callbacks); }
  void SetPanelEventCallbacks(const Callbacks& callbacks) override { Keep({KIVO_ADS_PANEL_EVENTS(SLOT)}, callbacks); }
#undef SLOT
  using InterfaceNativeBridge::SetConversionModelUpdated;
  using InterfaceNativeBridge::SetProductionAppIdRequest;
  void SetProductionAppIdRequest(const EventCallbackDelegate& callback) override { *OnProductionAppIdRequest = callback; }
  void SetConversionModelUpdated(const EventCallbackDelegate& callback) override { *OnConversionModelUpdated = callback; }
  void SetMessageLoggedEventCallback(const EventCallbackDelegate& callback) override { *OnMessageLoggedCallback = callback; }

 private:
  static void Keep(const std::vector<EventCallbackDelegate*>& slots, const Callbacks& callbacks) {
    // The shorter list sets the end: with seven slots and five callbacks, the last two slots keep
    // what they held. The callbacks must be in the order of the table.
    for (std::size_t i = 0; i < slots.size() && i < callbacks.size(); ++i) *slots[i] = callbacks[i];
  }
};

}  // namespace nibbets
