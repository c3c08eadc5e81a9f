/*
 * Sends a step to the analytics when it follows the last sent one, and remembers it as the new
 * last step.
 */
#include "game/backbone/JumperDropTracker.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void JumperDropTracker::TrackJumperDropEventOnce(Ref<JumperDropEventSO> step) {
  if (!*SavedData::first_run || !step) return;
  const auto& parents = step->parentEvents;
  // A step without parents is due only while nothing was sent, so it cannot start the chain twice.
  const bool isDue =
      parents.empty() ? !*lastTrackedEvent : *lastTrackedEvent && std::find(parents.begin(), parents.end(), *lastTrackedEvent) != parents.end();
  if (isDue) SendAnalyticsEvent(step);
}

void JumperDropTracker::SendAnalyticsEvent(Ref<JumperDropEventSO> step) {
  if (!step->addsSuffix.empty()) suffixes->insert(step->addsSuffix);
  auto name = EVENT_PREFIX + step->analyticsKey;
  // The set yields the suffixes alphabetically and each once, whatever order the steps came in.
  for (auto& suffix : *suffixes) name += suffix;
  AnalyticsWrapper::Firebase_TrackTimeEvent(name, true);
  lastTrackedEvent = step;
}

}  // namespace nibbets
