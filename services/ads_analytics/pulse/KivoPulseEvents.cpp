/*
 * Turns each tracked happening of the game into an event name and a list of short keys with text
 * values, and hands both to TryTrackEvent, which sends or keeps them. Numbers become text here, so
 * the later steps deal with strings alone. The built-in events pass a fixed list of keys, even
 * where a value is empty. Custom events go through AddEventParameter instead, which leaves out
 * empty values and shortens long ones. Page views also share a mark of the last view, from which
 * the next one gets its time.
 */
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

// The parameters of each event of the pulse client, under the short names that the service reads.
namespace nibbets {
namespace {

// The cast drops the fraction instead of rounding, so 59.9 seconds become "59".
std::string Whole(double seconds) { return std::to_string(static_cast<std::int64_t>(seconds)); }
std::string Fraction(double value) { return NumberText::write(value, std::string(KivoPulseWrapper::DOUBLE_FORMAT_TEXT), Culture::device()); }

}  // namespace

void KivoPulseWrapper::TrackGameplayTime(double totalPlayTime, double currentSessionTime) {
  TryTrackEvent(EVENT_NAME_GAMEPLAY_TIME, {{"t", Whole(totalPlayTime)}, {"c", Whole(currentSessionTime)}});
}

// The first of two cuts. The length that the service wants may not be known yet, so the text is
// held to LONGEST_STACK_TRACE here, which keeps a waiting event small; CutStackTrace shortens it
// further when the event is sent.
void KivoPulseWrapper::TrackException(const std::string& text, const std::string& scene) {
  TryTrackEvent(EVENT_NAME_EXCEPTION, {{"e", TextTools::cut16(text, LONGEST_STACK_TRACE)}, {"s", scene}});
}

void KivoPulseWrapper::TrackKivopulseConfigLoaded(const std::string& url, int milliseconds) {
  TryTrackEvent(EVENT_NAME_KIVOPULSE_CONFIG, {{"u", url}, {"t", std::to_string(milliseconds)}});
}

void KivoPulseWrapper::TrackConfigLoaded(const std::string& source, int milliseconds) {
  TryTrackEvent(EVENT_NAME_CONFIG_LOADED, {{"u", source}, {"t", std::to_string(milliseconds)}});
}

void KivoPulseWrapper::TrackFPS(int seconds, int totalFps, int minuteFps) {
  TryTrackEvent(EVENT_NAME_FPS, {{"t", std::to_string(seconds)}, {"sf", std::to_string(totalFps)}, {"mf", std::to_string(minuteFps)}});
}

void KivoPulseWrapper::TrackLocationFPS(const std::string& location, int fps) {
  TryTrackEvent(EVENT_NAME_FPS_LOCATION, {{"n", location}, {"f", std::to_string(fps)}});
}

// Without `seconds`, the page counts as open since the last page view.
void KivoPulseWrapper::TrackPageView(const std::string& label, std::optional<int> seconds) {
  // Must be read before the next line moves the mark, or the time would come out as about 0. With
  // views at 10 and 25 seconds, the second one reports "15". The first view has no mark and takes
  // the client's own time.
  const double since = *lastPageView ? Time::real() - **lastPageView : ClientTime();
  // A view that brings its own seconds leaves the mark alone, so the next view without them still
  // counts from the older one.
  if (!seconds) *lastPageView = Time::real();
  TryTrackEvent(EVENT_NAME_PAGE_VIEW, {{"l", label}, {"t", seconds ? std::to_string(*seconds) : Whole(since)}});
}

void KivoPulseWrapper::TrackAdLoaded(int loadTime, bool loaded, const std::string& reason, int attempt, const std::string& network,
                                     const std::string& format) {
  // A reason given along with a successful load is dropped, but the key "e" stays in the list with
  // an empty value.
  TryTrackEvent(EVENT_NAME_AD_LOADED, {{"t", std::to_string(loadTime)},
                                       {"s", loaded ? "1" : "0"},
                                       {"e", loaded ? "" : reason},
                                       {"a", std::to_string(attempt)},
                                       {"n", network},
                                       {"f", format}});
}

void KivoPulseWrapper::TrackAdImpression(const std::string& network, const std::string& format, int count, const std::string& location) {
  TryTrackEvent(EVENT_NAME_AD_IMPRESSION, {{"n", network}, {"f", format}, {"i", std::to_string(count)}, {"l", location}});
}

// Uses the same event name as the shorter overload, so both draw on the same configuration entry
// and its limits.
void KivoPulseWrapper::TrackAdImpression(const std::string& network, const std::string& source, const std::string& format, int count,
                                         const std::string& location, double revenue, const std::string& currency) {
  TryTrackEvent(
      EVENT_NAME_AD_IMPRESSION,
      {{"n", network}, {"s", source}, {"f", format}, {"i", std::to_string(count)}, {"l", location}, {"r", Fraction(revenue)}, {"c", currency}});
}

void KivoPulseWrapper::TrackCustomEvent(const std::string& name, const std::string& category, const std::string& action, const std::string& label,
                                        std::optional<double> value, ResultCallback resultCallback) {
  if (name.empty()) return Log::error("KivoPulseWrapper::TrackCustomEvent() - " + name + ", Name is null or empty ...");
  // Starts empty and grows by the values that are present, because the gate compares the number of
  // parameters with the event's limit.
  KivoPulseEvent::Parameters parameters;
  AddEventParameter(parameters, name, "c", category);
  AddEventParameter(parameters, name, "a", action);
  AddEventParameter(parameters, name, "l", label);
  // No value becomes an empty text, which AddEventParameter leaves out. A value of 0 is still a
  // value and is kept.
  AddEventParameter(parameters, name, "v", value ? Fraction(*value) : "");
  // The type makes the gate look at the switch for custom events instead of the one for default
  // events.
  TryTrackEvent(name, std::move(parameters), EventType::customEvent, std::move(resultCallback));
}

void KivoPulseWrapper::AddEventParameter(KivoPulseEvent::Parameters& parameters, const std::string& name, const std::string& key,
                                         const std::string& value) {
  if (value.empty()) return;
  parameters.emplace_back(key, TextTools::cut16(value, EVENT_FIELDS_LENGTH_LIMIT));
  // Measures the uncut value, since the cut one can no longer exceed the limit. A text of length
  // 100 is kept with its first 80 and logged; one of exactly 80 passes without a warning.
  if (TextTools::length16(value) > EVENT_FIELDS_LENGTH_LIMIT)
    Log::warning(TextTools::format("{0}::{1} - {2}, Name '{3}' exceeds {4} characters. Trimming...",
                                   {"KivoPulseWrapper", "AddEventParameter", name, key, EVENT_FIELDS_LENGTH_LIMIT}));
}

}  // namespace nibbets
