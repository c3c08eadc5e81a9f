#pragma once

#include "services/ads_analytics/AdService.h"

namespace nibbets {

// A network that always has an advertisement and never shows it. What it writes into the log tells where the real
// networks had nothing.
class NoFillWrapper : public AdService {
 public:
  NoFillWrapper() : AdService(SERVICE_NO_FILL) { state = STATE_ENABLED; }
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;

 private:
  static constexpr double EVENT_TIMEOUT = 10;
  static constexpr int MAX_EVENTS_PER_SESSION = 10;
  double nextEventAvailableAt = 0;
  int eventsPerSession = 0;
};

}  // namespace nibbets
