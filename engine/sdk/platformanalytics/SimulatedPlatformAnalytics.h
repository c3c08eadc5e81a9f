#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/platformanalytics/PlatformAnalytics.h"

namespace engine {

// Writes down the events instead of sending them.
class SimulatedPlatformAnalytics : public PlatformAnalytics, public SimulatedSdk {
 public:
  std::vector<std::string> consents;  // what it asks for
  std::string consentError;           // fails with this message when it is set

  State state() override { return state_; }
  Signal<> start() override;
  Signal<std::vector<std::string>> requiredConsents() override;
  void optIn(const std::string& consent, bool given) override { record("optIn", consent, given); }
  void event(const std::string& name, const Json& parameters) override { record("event", name, parameters); }

 private:
  State state_ = State::Uninitialised;
};

}  // namespace engine
