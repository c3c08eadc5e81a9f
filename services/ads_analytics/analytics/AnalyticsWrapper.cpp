/*
 * Sends game events to three analytics services through static calls, and runs one component that
 * counts while the game is played. Init restores the counters from the saved data; each frame then
 * checks three independent reports: advertisements for each five minutes, the free reward after an
 * hour, and mini-game times half an hour after an unlock. TrackEventOnce,
 * Firebase_TrackTimeEventOnce and the free reward report leave a "tracked " mark, which IsFirst
 * looks up to prevent a second sending.
 */
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

namespace nibbets {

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
  // The label carries rounded minutes and the value the exact seconds. Halves go to the even
  // number: 150 seconds give 2 minutes, 210 seconds give 4.
  const auto minutes = static_cast<int>(NumberText::roundToEven(time / 60.0));
  GA_TrackEvent("First Time", action, std::to_string(minutes), time);
  SavedData::SetInt("tracked " + key, 1);
}

void AnalyticsWrapper::Firebase_TrackEvent(const std::string& name, const TextParameters& parameters) {
  auto json = Json::object();
  for (auto& [key, value] : parameters) json.set(key, value);
  FirebaseWrapper::LogEvent(name, json);
}

void AnalyticsWrapper::Firebase_TrackAdLocationEvent(const std::string& adLocation) {
  // The event is dropped, not kept for later, while the client is not initialized or no version
  // code of the first launch is known.
  if (FirebaseWrapper::is_initialized() && *SavedData::first_launch_version_code != 0)
    Firebase_TrackEvent("ad_location", {{"ad_location", adLocation}});
}

void AnalyticsWrapper::Firebase_TrackTimeEvent(const std::string& name, bool) {
  FirebaseWrapper::LogEvent(name + AppendABTestSuffix(), TimeParameter());
}

Json AnalyticsWrapper::TimeParameter() { return Json::object().set("time", NumberText::roundToEven(*SavedData::total_play_time)); }

void AnalyticsWrapper::Firebase_TrackTimeEventOnce(const std::string& key, const std::string& name, bool) {
  if (!IsFirst(key)) return;
  FirebaseWrapper::LogEventOnce("first_time_" + name + AppendABTestSuffix(), TimeParameter());
  SavedData::SetInt("tracked " + key, 1);
  // Writes the mark out at once, so that a game killed right after the event still knows at the
  // next start that it was sent.
  SavedData::Save();
}

void AnalyticsWrapper::KivoPulse_TrackEvent(const std::string& name, const std::string& category, const std::string& action, const std::string& label,
                                            std::optional<double> value) {
  KivoPulse::TrackEvent(name, category, action, label, value);
}

// ---- What becomes of stories and creatures

int AnalyticsWrapper::PlayMinutes() { return static_cast<int>(*SavedData::total_play_time / 60); }

void AnalyticsWrapper::StoryStarted(const std::string& key) {
  const int minutes = PlayMinutes();
  // The index is the part of the key before its first space: "12 Forest" gives "12". A key without
  // a space is used whole, because find then returns npos.
  GA_TrackEvent("Stories", "Story Index " + key.substr(0, key.find(' ')) + " Started", std::to_string(minutes), minutes);
}

// Sends two events: the first tells how many stories the player has finished by now, the second
// which story it was. Both carry the play time in minutes as label and value.
void AnalyticsWrapper::StoryFinished(const std::string& key, int finishedStories) {
  const int minutes = PlayMinutes();
  GA_TrackEvent("Stories", "Story Number " + std::to_string(finishedStories) + " Finished", std::to_string(minutes), minutes);
  GA_TrackEvent("Stories", "Story Index " + key.substr(0, key.find(' ')) + " Finished", std::to_string(minutes), minutes);
}

void AnalyticsWrapper::CreatureUnlocked(const std::string& key, int unlockedCreatures) {
  const int minutes = PlayMinutes();
  GA_TrackEvent("Pets", "Pet Number " + std::to_string(unlockedCreatures) + " Purchased", std::to_string(minutes), minutes);
  GA_TrackEvent("Pets", "Pet Key " + key + " Purchased", std::to_string(minutes), minutes);
}

// ---- What is counted while the game runs

void AnalyticsWrapper::onStarted() {
  // Only the component that claims the instance survives scene changes and loads the counters. A
  // later duplicate leaves here, before it can do either.
  if (!instance.claim(this, Duplicate::RemoveComponent)) return;
  object->surviveSceneChanges();
  Init();
}

void AnalyticsWrapper::Init() {
  // Play time is saved in whole seconds, so a game that was killed in the second of the report starts again at 3600:
  // hence the second of tolerance. Players with more play time sent the report with a version that did not save that.
  isFreeRewardTracked = *SavedData::total_play_time >= FREE_REWARD_TRACK_TIMEOUT + 1 || !IsFirst(FREE_REWARD_EVENT_NAME);
  // Integer division rounds down to the last full interval: after 23 minutes this gives 20, so the
  // next report is due at minute 25 and a restart does not repeat the one for minute 20.
  last_minutes_tracked = PlayMinutes() / MINUTES_TRACK_INTERVAL * MINUTES_TRACK_INTERVAL;
  totalAdsWatched = SavedData::ReadInt("AdsWatched");
  // Takes the number already shown as the starting point, so TrackAds counts only what is added
  // after this line.
  sessionAdsWatched = AdServices::shown->total;
  minigamesPlaytimeTime = SavedData::ReadInt(MINIGAMES_PLAYTIME_TIME_KEY);
  const int state = SavedData::ReadInt(MINIGAMES_PLAYTIME_STATE_KEY);
  // The range check comes before the cast, so a saved number outside 0 to 2 never becomes a state;
  // the field then keeps Waiting.
  if (state >= 0 && state <= static_cast<int>(MinigamesPlaytimeState::Tracked)) minigamesPlaytimeState = static_cast<MinigamesPlaytimeState>(state);
}

void AnalyticsWrapper::onFrame() {
  // A duplicate can still get a frame, and without this check it would report from counters that
  // were never loaded.
  if (instance.get() != this) return;
  TrackAds();
  TrackFreeReward();
  TrackMinigamesPlaytime();
}

void AnalyticsWrapper::TrackAds() {
  if (*SavedData::total_play_time / 60 < last_minutes_tracked + MINUTES_TRACK_INTERVAL) return;
  // Moves on by one interval instead of to the current time, which keeps the marks on multiples of
  // five minutes.
  last_minutes_tracked += MINUTES_TRACK_INTERVAL;
  // Takes the difference from the last counted number: 12 shown now and 9 then give 3. An interval
  // without advertisements skips the saving but is still reported, with 0.
  adsWatchedOverTime = AdServices::shown->total - sessionAdsWatched;
  if (adsWatchedOverTime > 0) {
    totalAdsWatched += adsWatchedOverTime;
    sessionAdsWatched = AdServices::shown->total;
    SavedData::SetInt("AdsWatched", totalAdsWatched);
  }
  GA_TrackEvent("Ads Watched Over Time", "Minute " + std::to_string(PlayMinutes()), std::to_string(adsWatchedOverTime), adsWatchedOverTime);
}

// Reports once, when the first hour of play is over, whether the player collected a free reward. Saves at once:
// otherwise a game that is killed now would report again after the next start.
void AnalyticsWrapper::TrackFreeReward() {
  if (isFreeRewardTracked || *SavedData::total_play_time < FREE_REWARD_TRACK_TIMEOUT) return;
  isFreeRewardTracked = true;
  FirebaseWrapper::LogEventOnce(FREE_REWARD_EVENT_NAME, Json::object().set("name", SavedData::ReadInt("Free_Reward_Collected") > 0 ? "yes" : "no"));
  SavedData::SetInt(std::string("tracked ") + FREE_REWARD_EVENT_NAME, 1);
  SavedData::Save();
}

// ---- What is played after a mini-game came

void AnalyticsWrapper::SetPlaytimeState(MinigamesPlaytimeState state) {
  minigamesPlaytimeState = state;
  SavedData::SetInt(MINIGAMES_PLAYTIME_STATE_KEY, static_cast<int>(state));
}

// Another mini-game that is unlocked within the half hour starts the half hour anew.
void AnalyticsWrapper::MinigameUnlocked(const std::string& name) {
  // Time and state are both saved along with the fields, because Init needs them to continue the
  // half hour after a restart.
  minigamesPlaytimeTime = static_cast<int>(*SavedData::total_play_time);
  SavedData::SetInt(MINIGAMES_PLAYTIME_TIME_KEY, minigamesPlaytimeTime);
  SetPlaytimeState(MinigamesPlaytimeState::Tracking);
  SavedData::SetString(MINIGAMES_PLAYTIME_MINIGAME_KEY, name);
  // Sets the saved seconds of every mini-game to zero, so the later report contains only what was
  // played after this unlock.
  for (auto& minigame : *minigames) SavedData::SetInt(minigame.savedKey, 0);
}

void AnalyticsWrapper::TrackMinigamesPlaytime() {
  if (minigamesPlaytimeState != MinigamesPlaytimeState::Tracking) return;
  // Measures play time, not clock time: an unlock at 4000 seconds is reported once 5800 seconds
  // have been played, even if the game was closed in between.
  if (*SavedData::total_play_time - minigamesPlaytimeTime < MINIGAMES_PLAYTIME_TIMEOUT) return;
  // Leaving Tracking first ends the check in later frames; the Save at the end keeps that state
  // for the next start.
  SetPlaytimeState(MinigamesPlaytimeState::Tracked);
  auto parameters = Json::object();
  // Mini-games that were not played are left out instead of being sent with 0. "PetsRacing" with
  // 90 seconds becomes the parameter "pets_racing_playtime" with the value 90.
  for (auto& minigame : *minigames)
    if (const int seconds = SavedData::ReadInt(minigame.savedKey); seconds > 0) parameters.set(EventNameOf(minigame.name) + "_playtime", seconds);
  FirebaseWrapper::LogEventOnce(MINIGAMES_PLAYTIME_EVENT_NAME + EventNameOf(SavedData::GetString(MINIGAMES_PLAYTIME_MINIGAME_KEY)), parameters);
  SavedData::Save();
}

// "PetsRacing" becomes "pets_racing".
std::string AnalyticsWrapper::EventNameOf(const std::string& minigame) {
  std::string name;
  for (const char letter : minigame) {
    // Each capital letter except one at the very beginning gets its own underscore, so "RPGQuest"
    // becomes "r_p_g_quest".
    if (letter >= 'A' && letter <= 'Z' && !name.empty()) name += '_';
    name += letter;
  }
  return TextTools::lower(name);
}

}  // namespace nibbets
