#pragma once

#include "services/ads_analytics/pulse/KivoPulseConfig.h"
#include "services/ads_analytics/pulse/KivoPulseEvent.h"

namespace nibbets {

// Decides whether an event may go to the pulse service, and counts the events that do: each event costs the service
// money.
class KivoPulseGate {
 public:
  // `now`: seconds since the configuration was applied.
  static SendResult Judge(const KivoPulseEvent& event, KivoPulseConfig& config, double userEventsPercentage, double now);

 private:
  static SendResult JudgeByConfig(const KivoPulseEvent& event, EventConfig& config, double userEventsPercentage);
};

}  // namespace nibbets
