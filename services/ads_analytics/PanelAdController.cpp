/*
 * Keeps trying to show the start panel, once a frame while in `STATE_WAITING`, until `Show` finds
 * an advertisement ready. `Hide` ends both the showing and the trying.
 */
#include "services/ads_analytics/PanelAdController.h"

#include "framework/SDKDebug.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

void PanelAdController::onStarted() {
  if (autoShow && state == STATE_DISABLED) {
    // Set before `Show`, which returns early without touching the state when panels aren't
    // allowed; waiting lets `onFrame` try again.
    state = STATE_WAITING;
    Show();
  }
  printLogs = SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoAds);
}

void PanelAdController::onFrame() {
  if (state == STATE_WAITING) Show();
}

void PanelAdController::onDestroyed() {
  if (autoClose) Hide();
}

void PanelAdController::Show() {
  if (!*isPanelAdAllowed) return;
  if (printLogs) Log::info("PanelAdController.Show");
  if (state == STATE_SHOWING) return;
  // Passing true leaves out the no-fill advertisements, so the panel goes on waiting for one from
  // a real network.
  const bool ready = AdServices::CanShowAd(AdLocation::KEYWORD_START_PANEL, true);
  if (ready) AdServices::ShowAd(AdLocation::KEYWORD_START_PANEL);
  state = ready ? STATE_SHOWING : STATE_WAITING;
}

void PanelAdController::Hide() {
  if (printLogs) Log::info("PanelAdController.Hide");
  AdServices::HidePanelAd(animationOnClose);
  // Not `STATE_WAITING`, or the next frame would bring the panel back.
  state = STATE_DISABLED;
}

void PanelAdController::describe(Type<PanelAdController>& type) {
  type.field("animationOnClose", &PanelAdController::animationOnClose)
      .field("autoShow", &PanelAdController::autoShow)
      .field("autoClose", &PanelAdController::autoClose);
}

}  // namespace nibbets
