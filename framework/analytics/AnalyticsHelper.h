/*
 * Reports go out through two listener interfaces, one for the single advertisement and one for the
 * day since the first launch, each with its own shared list. A listener names its service through
 * GetTracker and is called only if that bit is set in the mask the caller passes.
 */
#pragma once

#include <memory>
#include <optional>

#include "framework/Prelude.h"

namespace nibbets {

struct ImpressionData;

// The analytics services that an advertisement event is sent to; the values can be combined.
enum Trackers { firebase = 1, singular = 2, kivopulse = 4 };

class IOnTrackAdImpressionEvent {
 public:
  virtual ~IOnTrackAdImpressionEvent() = default;
  // The result is combined with the mask by a bitwise and, so a listener that returned 0 would not
  // be called.
  virtual Trackers GetTracker() = 0;
  virtual void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const std::string& keyword,
                                      const ImpressionData* data) = 0;
};

class IOnTrackAdDayImpressionEvents {
 public:
  virtual ~IOnTrackAdDayImpressionEvents() = default;
  virtual Trackers GetTracker() = 0;
  // `days` is 0 during the first 24 hours after the first launch; `count` is the total so far as
  // decimal text.
  virtual void TrackAdDayImpressionEvents(int days, const std::string& network, const std::string& adType, const std::string& count) = 0;
};

// Counts the advertisements that a player has seen, and reports them to the registered listeners.
class AnalyticsHelper {
 public:
  static constexpr const char* TOTAL_ADS_SHOWED_SAVE_KEY = "total_ads_finished";
  // The sum of the tracker bits, 1 + 2 + 4; a further tracker would need its bit added here.
  static constexpr int ALL_TRACKERS = 7;

  static inline Static<std::vector<std::shared_ptr<IOnTrackAdImpressionEvent>>> onTrackAdImpressionEvents;
  static inline Static<std::vector<std::shared_ptr<IOnTrackAdDayImpressionEvents>>> onTrackAdDayImpressionEvents;

  static void IncreaseAdImpressionCounter();
  static void TrackAdImpressions(const std::string& network, const std::string& event, const std::optional<std::string>& keyword,
                                 const std::string& adType, const ImpressionData* data, int trackers);
  static void AppendAdSourceParameterToURL(std::string& url, const ImpressionData* data);

 private:
  static void TrackAdDayImpressionEvents(const std::string& network, const std::string& adType, const std::string& count, int trackers);
};

}  // namespace nibbets
