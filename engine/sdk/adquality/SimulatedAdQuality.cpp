/*
 * Stands in for the real library by recording calls and reporting the start-up result that
 * `script` selects, in a later frame.
 */
#include "engine/sdk/adquality/SimulatedAdQuality.h"

namespace engine {

std::unique_ptr<AdQuality> AdQuality::makeDefault() { return std::make_unique<SimulatedAdQuality>(); }
void AdQuality::registerTypes() { Types::add<AdQualityConfiguration>("ISAdQualityConfig"); }

void SimulatedAdQuality::init(const std::string& appKey, AdQualityConfiguration configuration) {
  record("init", appKey, configuration.userId, configuration.isUserIdSet, configuration.testMode, configuration.coppa);
  if (script == Script::Silent) return;
  // The event owns the configuration, since the parameter is gone when it runs. The outcome is
  // fixed now, whatever `script` becomes meanwhile.
  later([configuration = std::move(configuration), succeeds = script == Script::Succeeds] {
    if (succeeds)
      configuration.succeeded();
    else
      configuration.failed(1, "there is no such library on this device");
  });
}

}  // namespace engine
