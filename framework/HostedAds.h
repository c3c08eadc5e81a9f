#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

// The interface through which the start-up code drives the advertisements. `current` is empty in a build without them.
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
