#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/platformanalytics/PlatformAnalytics.h"

namespace engine {

// Records the events instead of sending them.
class SimulatedPlatformAnalytics : public PlatformAnalytics, public SimulatedSdk {
 public:
  std::vector<std::string> consents;  // the answer of `requiredConsents`
  std::string consentError;           // `requiredConsents` fails with this message unless it is empty

  State state() override { return state_; }
  Signal<> start() override;
  Signal<std::vector<std::string>> requiredConsents() override;
  void optIn(const std::string& consent, bool given) override { record("optIn", consent, given); }
  void event(const std::string& name, const Json& parameters) override { record("event", name, parameters); }

 private:
  State state_ = State::Uninitialised;
};

}  // namespace engine
