/*
 * Hands each call of the start-up code to the static ad manager and the tracker of advertisements
 * per minute, and keeps no state of its own.
 */
#include "services/ads_analytics/AdHosting.h"

#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/AdsPerMinuteTracker.h"

namespace nibbets {

void AdHosting::Init() {
  AdServices::Init();
  AdsPerMinuteTracker::Init();
}

void AdHosting::Update() {
  AdServices::Update();
  AdsPerMinuteTracker::Update();
}

bool AdHosting::IsShowing() { return AdServices::state() == AdServices::STATE_SHOWING_AD; }

void AdHosting::OnPause(bool paused) {
  // A pause runs the same tracker step as OnQuit.
  AdsPerMinuteTracker::OnApplicationQuit();
  AdServices::OnApllicationPause(paused);
}

void AdHosting::OnQuit() { AdsPerMinuteTracker::OnApplicationQuit(); }

void AdHosting::WaitForPrivacySettings() { AdServices::SetState(AdServices::STATE_WAITING_FOR_PRIVACY_SETTINGS); }

}  // namespace nibbets
