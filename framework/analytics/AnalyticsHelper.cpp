/*
 * Keeps a running count of advertisements in saved data and reports it, as text, to the listeners
 * that a bit mask selects. Counting and reporting are separate: TrackAdImpressions only reads the
 * number, so IncreaseAdImpressionCounter must run first if the current advertisement is to be
 * included.
 */
#include "framework/analytics/AnalyticsHelper.h"

#include "engine/text/TextTools.h"
#include "framework/analytics/ImpressionData.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void AnalyticsHelper::IncreaseAdImpressionCounter() {
  SavedData::SetInt(TOTAL_ADS_SHOWED_SAVE_KEY, SavedData::ReadInt(TOTAL_ADS_SHOWED_SAVE_KEY, 0) + 1);
}

void AnalyticsHelper::TrackAdImpressions(const std::string& network, const std::string& event, const std::optional<std::string>& keyword,
                                         const std::string& adType, const ImpressionData* data, int trackers) {
  if (adType == "panel" || event != "show" || !keyword) return;
  const auto count = std::to_string(SavedData::ReadInt(TOTAL_ADS_SHOWED_SAVE_KEY, 0));
  // The loop runs over a copy, so a listener that changes the registered list during its call does
  // not disturb it.
  const auto listeners = *onTrackAdImpressionEvents;
  // A mask of 5 reaches the listeners for firebase (1) and kivopulse (4), but not those for
  // singular (2).
  for (auto& listener : listeners)
    if (trackers & listener->GetTracker())
      guarded([&] { listener->TrackAdImpressionEvent(network, adType, count, *keyword, data); }, [] { return "ad impression listener"; });
  TrackAdDayImpressionEvents(network, adType, count, trackers);
  SavedData::Save();  // saves at once: otherwise a game that is closed during the advertisement would report the same number again
}

void AnalyticsHelper::TrackAdDayImpressionEvents(const std::string& network, const std::string& adType, const std::string& count, int trackers) {
  if (*SavedData::first_launch_timestamp <= 0) return;
  const double seconds = static_cast<double>(Time::unixMilliseconds()) / 1000 - *SavedData::first_launch_timestamp;
  // Counts full 24-hour periods since the first launch, not calendar days: 86399 seconds give 0
  // and 90000 give 1.
  const int days = static_cast<int>(seconds / 86400);
  if (days < 0) return;
  const auto listeners = *onTrackAdDayImpressionEvents;
  for (auto& listener : listeners)
    if (trackers & listener->GetTracker())
      guarded([&] { listener->TrackAdDayImpressionEvents(days, network, adType, count); }, [] { return "ad day listener"; });
}

void AnalyticsHelper::AppendAdSourceParameterToURL(std::string& url, const ImpressionData* data) {
  if (!data || url.empty()) return;
  // "a" becomes "a?", "a?" stays as it is, and "a?b=1" gets an "&" before the new parameter.
  if (url.find('?') == std::string::npos)
    url += '?';
  else if (url.find('?') + 1 != url.size())
    url += '&';
  url += "ad_source=" + (data->ad_source.empty() ? "unknown" : TextTools::escapeUri(data->ad_source));
}

}  // namespace nibbets
