/*
 * Turns taps on an object into `Interact` calls on the `InGameAdUnit` found among its parents, and
 * follows that unit's switch for handling clicks. Without such a unit it disables itself.
 */
#include "services/ads_analytics/InGameAdUnitClickHandler.h"

namespace nibbets {

void InGameAdUnitClickHandler::onCreated() {
  _ad_unit = object->getInParents<InGameAdUnit>();
  if (!_ad_unit) return setEnabled(false);
  if (_ad_unit->AdRenderType == InGameAdUnit::RenderType::UI) {
    _graphic = object->get<Graphic>();
  } else {
    _collider = object->get<Collider>();
  }
  _ad_unit->HandleClickStateChangedEvent.add(this, &InGameAdUnitClickHandler::Switch);
  // The event reports changes only, so the present value is applied by hand.
  Switch(_ad_unit, _ad_unit->HandleClick());
}

void InGameAdUnitClickHandler::Switch(Ref<InGameAdUnit>, bool on) {
  setEnabled(on);
  if (_collider) _collider->setEnabled(on);
  if (_graphic) _graphic->receivesHits = on;
}

void InGameAdUnitClickHandler::Interact() {
  if (isEnabled() && _ad_unit) _ad_unit->Interact();
}

}  // namespace nibbets
