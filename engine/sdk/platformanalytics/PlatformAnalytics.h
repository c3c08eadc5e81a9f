#pragma once

#include <string>
#include <vector>

#include "engine/core/Async.h"
#include "engine/data/Json.h"
#include "engine/sdk/Sdk.h"

namespace engine {

// The analytics of the game's own platform. `start` starts the services that they need.
class PlatformAnalytics : public Sdk<PlatformAnalytics> {
 public:
  enum class State { Uninitialised, Initialising, Initialised };

  virtual ~PlatformAnalytics() = default;
  virtual State state() = 0;
  virtual Signal<> start() = 0;
  virtual Signal<std::vector<std::string>> requiredConsents() = 0;  // may fail
  virtual void optIn(const std::string& consent, bool given) = 0;
  virtual void event(const std::string& name, const Json& parameters) = 0;

  static std::unique_ptr<PlatformAnalytics> makeDefault();
  static void registerTypes() {}  // no self-test asks for this library
};

}  // namespace engine
