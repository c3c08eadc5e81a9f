#pragma once

#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// Starts the attribution service in its mode for children, once the remote configuration brings a key, and reports the
// few events by which the service judges where players came from. Without a key the service is told to track nothing.
class SingularWrapper : public Component {
 public:
  static constexpr int SESSION_TIMEOUT = 43200;  // seconds

  static void AddInitEvent();  // at load time
  static void Init(const std::string& key, const std::string& secret);
  static bool is_initialized() { return *initialized; }

  static void AppOpenEvent() { TrackEvent("app_open"); }
  static void FirstAppOpenEvent();
  static void TrackEvent(const std::string& name);
  static void TrackAdImpressionEvent(const std::string& network, const std::string& type, const std::string& count);
  static void TrackAdImpressionMilestoneEvents(const std::string& count);
  static void TrackAdFirst24hImpressions(int days, const std::string& count);

  void onFrame() override;

 private:
  static inline Static<bool> initialized;
  static inline Static<bool> first_open_tracked;
  double first_open_timeout = 5;
};

class SingularPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
