#pragma once

#include <set>

#include "game/backbone/JumperDropEventSO.h"

namespace nibbets {

// Reports how far new players get on their way to the jumper game and back. It reports only in the first run of an
// installation, and only steps that come in the right order.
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
