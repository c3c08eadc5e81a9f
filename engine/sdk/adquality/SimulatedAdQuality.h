#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/adquality/AdQuality.h"

namespace engine {

// Without a script it fails to start, which the game goes on after at once.
class SimulatedAdQuality : public AdQuality, public SimulatedSdk {
 public:
  enum class Script { Fails, Succeeds, Silent };
  Script script = Script::Fails;

  void setConsent(bool given) override { record("setConsent", given); }
  void init(const std::string& appKey, AdQualityConfiguration configuration) override;
};

}  // namespace engine
