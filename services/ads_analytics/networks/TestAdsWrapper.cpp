/*
 * Plays the part of a network without any library: loading is a timer, and showing is a card of
 * TestAdsController. TryInit must find the controller and gives it the callback that completes a
 * show. ShowAd only notes the wish; Update puts up the card once the location is known or the wait
 * has lasted too long.
 */
#include "services/ads_analytics/networks/TestAdsWrapper.h"

#include "engine/core/Post.h"
#include "framework/analytics/KivoPulseListener.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/networks/TestAdsController.h"

namespace nibbets {

AppConfigAdNetwork TestAdsWrapper::GetAdnetworkParameters() {
  AppConfigAdNetwork record{SERVICE_TEST_ADS, "testads", "Test Ads", AppConfigAdNetworkSettings()};
  record.settings->enabled = true;
  record.settings->allow_no_comp = true;
  return record;
}

bool TestAdsWrapper::TryInit() {
  // The service stays as it was without a controller, since nothing could show or close a card.
  if (!TestAdsController::instance) {
    Log::error("TestAdsWrapper::Init: there is no TestAdsController in the scene");
    return false;
  }
  TestAdsController::instance->SetCloseCallback([this](bool completed) { EventAdClosed(completed); });
  state = STATE_ENABLED;
  test_mode = false;
  return true;
}

bool TestAdsWrapper::LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>&) {
  if (ad->state != AdData::STATE_EMPTY) return false;
  ad->SetStartedLoading();
  if (!AdServices::CountsAsShown(ad->type) && ad->type != AdData::TYPE_PANEL) return false;
  // The timer holds a share of the advertisement, which keeps it alive until the delay has passed.
  delay(RandomLoadTime, [this, ad] {
    // Must come before the report, which reads the state to tell whether loading succeeded.
    SetAdLoaded(nullptr, ad->type);
    KivoPulseListener::TrackAdLoaded(ad->LoadTimeInMS(), ad->state == AdData::STATE_LOADED, "", ad->attempt, title, ad->type);
  });
  return true;
}

bool TestAdsWrapper::ShowAd(const std::shared_ptr<AdData>& ad) {
  AdService::ShowAd(ad);
  // A panel only sets a flag, so it neither enters the showing state nor waits for a card.
  if (ad->type == AdData::TYPE_PANEL) {
    if (TestAdsController::instance) TestAdsController::instance->ShowPanelAd();
    return true;
  }
  if (!AdServices::CountsAsShown(ad->type)) return false;
  state = STATE_SHOWING_AD;
  // The card is left to Update, because the location being shown may not be set yet.
  try_show_ad = true;
  tries_counter = 0;
  ad->SetEmpty();
  UpdateSessionAdStats(EVENT_SHOW, ad->type);
  return true;
}

void TestAdsWrapper::HidePanelAd(bool) {
  if (TestAdsController::instance) TestAdsController::instance->HidePanelAd();
}

void TestAdsWrapper::Update() {
  if (try_show_ad) TryShowAd();
}

void TestAdsWrapper::TryShowAd() {
  if (!location_showing) {
    ++tries_counter;
    // Five updates without a location are waited out; the sixth goes on and shows a card marked
    // "undefined".
    if (tries_counter <= TRIES_LIMIT) return;
  }
  try_show_ad = false;
  // With no card there would be no button to end the show, so it is completed here as not watched.
  if (!TestAdsController::instance) return AdCompleted(false);
  if (location_showing)
    TestAdsController::instance->ShowAd(ad_showing->type, location_showing->keyword.keyword);
  else
    TestAdsController::instance->ShowAd("undefined", "undefined");
}

}  // namespace nibbets
