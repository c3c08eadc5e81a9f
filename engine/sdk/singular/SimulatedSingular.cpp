/*
 * Supplies the simulated library as the default, describes the fields of the revenue and of the
 * scene object, and keeps the flag behind `isTrackingStopped`.
 */
#include "engine/sdk/singular/SimulatedSingular.h"

namespace engine {

std::unique_ptr<Singular> Singular::makeDefault() { return std::make_unique<SimulatedSingular>(); }
// The registered type is the scene component, not the `Singular` interface.
void Singular::registerTypes() { Types::add<SingularObject>("SingularSDK"); }

void SingularRevenue::describe(Type<SingularRevenue>& type) {
  type.field("platform", &SingularRevenue::platform)
      .field("currency", &SingularRevenue::currency)
      .field("value", &SingularRevenue::value)
      .field("adUnitId", &SingularRevenue::adUnitId)
      .field("adUnitName", &SingularRevenue::adUnitName)
      .field("impressionId", &SingularRevenue::impressionId)
      .field("networkName", &SingularRevenue::networkName)
      .field("placementName", &SingularRevenue::placementName)
      .field("adType", &SingularRevenue::adType);
}

void SingularObject::describe(Type<SingularObject>& type) {
  type.base<Component>().field("apiKey", &SingularObject::apiKey).field("apiSecret", &SingularObject::apiSecret);
}

void SimulatedSingular::resumeTracking() {
  record("resumeTracking");
  stopped_ = false;
}

void SimulatedSingular::stopTracking() {
  record("stopTracking");
  // Changes the flag and nothing else: `event` and `revenue` do not look at it, so they are still
  // recorded while tracking is stopped.
  stopped_ = true;
}

}  // namespace engine
