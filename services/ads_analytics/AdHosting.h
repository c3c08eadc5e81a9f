#pragma once

#include "framework/HostedAds.h"

namespace nibbets {

// Lets the start-up code, which knows no advertisements, drive the ad manager and the count of advertisements over
// time.
class AdHosting : public HostedAds {
 public:
  static void Register() { *current = std::make_shared<AdHosting>(); }

  void Init() override;
  void Update() override;
  bool IsShowing() override;
  void OnPause(bool paused) override;
  void OnQuit() override;
  void WaitForPrivacySettings() override;
};

}  // namespace nibbets
