/*
 * Turns the calls to Singular into entries of the record that SimulatedSdk keeps. The question
 * whether tracking is stopped is answered from a flag and leaves no entry.
 */
#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/singular/Singular.h"

namespace engine {

// Records the events instead of sending them, but never the secret.
class SimulatedSingular : public Singular, public SimulatedSdk {
 public:
  void setSessionTimeout(int seconds) override { record("setSessionTimeout", seconds); }
  bool isTrackingStopped() override { return stopped_; }
  void resumeTracking() override;
  void stopTracking() override;
  void limitDataSharing(bool on) override { record("limitDataSharing", on); }
  void trackUnder13() override { record("trackUnder13"); }
  // The second parameter has no name, so the body cannot record it by accident.
  void start(const std::string& key, const std::string&) override { record("start", key); }
  void event(const std::string& name, const Json& attributes) override { record("event", name, attributes); }
  void revenue(const SingularRevenue& revenue) override { record("revenue", revenue); }

 private:
  // Tracking counts as running even before `start`.
  bool stopped_ = false;
};

}  // namespace engine
