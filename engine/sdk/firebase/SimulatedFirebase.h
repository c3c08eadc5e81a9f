/*
 * Offers a Firebase whose calls end up in the log of SimulatedSdk, where `calls` and `takeCalls`
 * can read them.
 */
#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/firebase/Firebase.h"

namespace engine {

// Records the events instead of sending them.
class SimulatedFirebase : public Firebase, public SimulatedSdk {
 public:
  // Read when `checkDependencies` is called, so a change after that does not affect the pending
  // answer.
  Status status = Status::Available;

  Signal<Status> checkDependencies() override;
  void setCollectionEnabled(bool on) override { record("setCollectionEnabled", on); }
  void logEvent(const std::string& name, const Json& parameters) override { record("logEvent", name, parameters); }
};

}  // namespace engine
