#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/singular/Singular.h"

namespace engine {

// Writes down the events instead of sending them. The secret is never written down.
class SimulatedSingular : public Singular, public SimulatedSdk {
 public:
  void setSessionTimeout(int seconds) override { record("setSessionTimeout", seconds); }
  bool isTrackingStopped() override { return stopped_; }
  void resumeTracking() override;
  void stopTracking() override;
  void limitDataSharing(bool on) override { record("limitDataSharing", on); }
  void trackUnder13() override { record("trackUnder13"); }
  void start(const std::string& key, const std::string&) override { record("start", key); }
  void event(const std::string& name, const Json& attributes) override { record("event", name, attributes); }
  void revenue(const SingularRevenue& revenue) override { record("revenue", revenue); }

  void updateConversionValue(int value);  // as the library would after an event

 private:
  bool stopped_ = false;
};

}  // namespace engine
