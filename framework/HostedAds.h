#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

// The advertisements as the start-up host drives them, without knowing more of them. A build may do without.
class HostedAds {
 public:
  virtual ~HostedAds() = default;
  virtual void Init() = 0;
  virtual void Update() = 0;
  virtual bool IsShowing() = 0;
  virtual void OnPause(bool paused) = 0;
  virtual void OnQuit() = 0;
  virtual void WaitForPrivacySettings() = 0;

  static inline Static<std::shared_ptr<HostedAds>> current;
};

}  // namespace nibbets
