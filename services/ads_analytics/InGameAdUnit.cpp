/*
 * Runs the life of a place for advertisements as a small state machine. Enabling the component
 * lists it with `AdServices` and asks for an advertisement; `SetShowing` then moves it from
 * `Enabled` to `ShowingAd`, and disabling takes it off the list and clears it.
 */
#include "services/ads_analytics/InGameAdUnit.h"

#include "engine/draw/Renderer.h"
#include "engine/ui/Graphic.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

void InGameAdUnit::describe(Type<InGameAdUnit>& type) {
  type.field("Placeholder", &InGameAdUnit::Placeholder)
      .field("AdRenderType", &InGameAdUnit::AdRenderType)
      .field("AdRatio", &InGameAdUnit::AdRatio)
      .field("InteractableUnit", &InGameAdUnit::InteractableUnit)
      .field("deactivatePlaceholderRendererOnAwake", &InGameAdUnit::deactivatePlaceholderRendererOnAwake)
      .field("handleClick", &InGameAdUnit::handleClick);
}

void InGameAdUnit::onCreated() {
  if (!deactivatePlaceholderRendererOnAwake || !Placeholder) return;
  if (const auto renderer = Placeholder->get<Renderer>()) renderer->setEnabled(false);
  if (const auto graphic = Placeholder->get<Graphic>()) graphic->setEnabled(false);
}

void InGameAdUnit::onEnabled() {
  AdServices::AddInGameAdUnit(this);
  // Must come before `Show`, because `SetShowing` ignores a unit that isn't `Enabled`.
  _state = State::Enabled;
  Show();
}

void InGameAdUnit::onDisabled() {
  AdServices::RemoveInGameAdUnit(this);
  Reset();
}

bool InGameAdUnit::Show() {
  if (_state == State::ShowingAd) return false;
  // Lives only until this method returns, so the pointer passed to `ShowAd` must not be kept
  // beyond that call.
  const AdShowParameters parameters{this};
  return AdServices::ShowAd(AdLocation::KEYWORD_IN_GAME, {}, &parameters);
}

// Afterwards `SetShowing` has no effect until `onEnabled` runs again, the one place that sets
// `Enabled`.
void InGameAdUnit::Reset() {
  _activeService = nullptr;
  _state = State::Disabled;
}

void InGameAdUnit::SetShowing(AdService* adService) {
  if (_state != State::Enabled) return;
  _activeService = adService;
  _state = State::ShowingAd;
}

void InGameAdUnit::Interact() {
  if (InteractableUnit) InteractEvent(this);
}

void InGameAdUnit::SetHandleClick(bool handles) {
  // Listeners hear of real changes only, so a new listener has to read `HandleClick` once itself.
  if (handleClick == handles) return;
  handleClick = handles;
  HandleClickStateChangedEvent(this, handles);
}

}  // namespace nibbets
