/*
 * Sends the game's events to Google Analytics and Firebase, and uses the saved data both as the
 * source of play time and as a memory of what was sent. `TrackEventOnce` and
 * `Firebase_TrackTimeEventOnce` ask `IsFirst`, send, and then save a mark under the key.
 */
#include "services/ads_analytics/AnalyticsWrapper.h"

#include "engine/text/NumberText.h"
#include "framework/FirebaseWrapper.h"
#include "framework/GoogleAnalytics.h"
#include "framework/SavedData.h"

namespace nibbets {

// Marks share one set of names across the class: a key used up by `TrackEventOnce` also silences
// `Firebase_TrackTimeEventOnce` for that key.
bool AnalyticsWrapper::IsFirst(const std::string& key) { return !SavedData::HasKey("tracked " + key); }

void AnalyticsWrapper::GA_TrackEvent(const std::string& category, const std::string& action, const std::string& label, int value) {
  GoogleAnalytics::TrackEvent(category, action, label, value);
}

void AnalyticsWrapper::GA_TrackEventOnce(const std::string& key, const std::string& category, const std::string& action, const std::string& label,
                                         int value) {
  if (IsFirst("GA_" + key)) GA_TrackEvent(category, action, label, value);
}

void AnalyticsWrapper::TrackEventOnce(const std::string& key, const std::string& action) {
  if (!IsFirst(key)) return;
  const int time = static_cast<int>(*SavedData::total_play_time);
  // Dividing by 60.0 keeps the fraction for the rounding: 200 seconds give 3.33, so the label is
  // "3" while the value stays 200.
  const auto minutes = static_cast<int>(NumberText::roundToEven(time / 60.0));
  GA_TrackEvent("First Time", action, std::to_string(minutes), time);
  SavedData::SetInt("tracked " + key, 1);
}

void AnalyticsWrapper::Firebase_TrackEvent(const std::string& name, const TextParameters& parameters) {
  auto json = Json::object();
  for (auto& [key, value] : parameters) json.set(key, value);
  FirebaseWrapper::LogEvent(name, json);
}

// Dropped, not queued, while Firebase isn't initialized or the saved first launch version code is
// 0.
void AnalyticsWrapper::Firebase_TrackAdLocationEvent(const std::string& adLocation) {
  if (FirebaseWrapper::is_initialized() && *SavedData::first_launch_version_code != 0) Firebase_TrackEvent("ad_location", {{"ad_location", adLocation}});
}

void AnalyticsWrapper::Firebase_TrackTimeEvent(const std::string& name, bool) {
  FirebaseWrapper::LogEvent(name + AppendABTestSuffix(), Json::object().set("time", NumberText::roundToEven(*SavedData::total_play_time)));
}

void AnalyticsWrapper::Firebase_TrackTimeEventOnce(const std::string& key, const std::string& name, bool includeABTestSuffix) {
  if (!IsFirst(key)) return;
  Firebase_TrackTimeEvent("first_time_" + name, includeABTestSuffix);
  SavedData::SetInt("tracked " + key, 1);
}

}  // namespace nibbets
