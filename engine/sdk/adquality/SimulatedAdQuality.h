#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/adquality/AdQuality.h"

namespace engine {

// Fails to start unless a script says otherwise; the game then goes on at once.
class SimulatedAdQuality : public AdQuality, public SimulatedSdk {
 public:
  enum class Script { Fails, Succeeds, Silent };
  Script script = Script::Fails;

  void setConsent(bool given) override { record("setConsent", given); }
  void init(const std::string& appKey, AdQualityConfiguration configuration) override;
};

}  // namespace engine
