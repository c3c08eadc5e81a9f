#pragma once

#include <set>

#include "game/backbone/JumperDropEventSO.h"

namespace nibbets {

// Tells how far new players get on that way, in their first run only and in the order of the steps.
class JumperDropTracker {
 public:
  static constexpr const char* EVENT_PREFIX = "jumper_drop_";

  static void TrackJumperDropEventOnce(Ref<JumperDropEventSO> step);
  static void SendAnalyticsEvent(Ref<JumperDropEventSO> step);

 private:
  static inline Static<Ref<JumperDropEventSO>> lastTrackedEvent;
  static inline Static<std::set<std::string>> suffixes;
};

}  // namespace nibbets
