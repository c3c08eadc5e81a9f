/*
 * Adds the advertisements shown in this session to the totals of earlier sessions and reports the
 * sums at fixed marks of play time. Init decides who is tracked: a first run starts a new record,
 * and a later start takes up the saved one if there is any. Update calls Init until it has
 * succeeded, then looks for a due mark, and Report sends the sums, moves the mark on and saves.
 */
#include "services/ads_analytics/analytics/AdsPerMinuteTracker.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

int AdsPerMinuteTracker::AdsPerMinuteTrackerData::CurrentIntersitials() const {
  return totalInterstitials + AdServices::shown->interstitials + AdServices::shown->interstitial_videos;
}
int AdsPerMinuteTracker::AdsPerMinuteTrackerData::CurrentRewarded() const { return totalRewarded + AdServices::shown->rewarded_videos; }
int AdsPerMinuteTracker::AdsPerMinuteTrackerData::CurrentPlayables() const { return totalPlayable + AdServices::shown->playables; }

// Writes the current sums, while the totals in the record stay as they were loaded. Saving
// repeatedly therefore counts nothing twice: with a total of 5 and 2 shown since, it writes 7, and
// after one more it writes 8. A full text such as "1|30|7|2|0" means enabled, mark 30, 7
// interstitials, 2 rewarded and no playables.
std::string AdsPerMinuteTracker::AdsPerMinuteTrackerData::ToText() const {
  std::string text = enabled ? "1" : "0";
  for (int number : {lastMinuteTracked, CurrentIntersitials(), CurrentRewarded(), CurrentPlayables()}) text += "|" + std::to_string(number);
  return text;
}

std::optional<AdsPerMinuteTracker::AdsPerMinuteTrackerData> AdsPerMinuteTracker::AdsPerMinuteTrackerData::Parse(const std::string& text) {
  std::vector<int> numbers;
  for (auto& piece : Split(text, '|'))
    if (const auto number = NumberText::tryParse<int>(piece)) numbers.push_back(*number);
  if (numbers.size() != 5) {
    Log::warning("AdsPerMinuteTracker: the saved text is damaged, this player is not tracked: " + text);
    // Without a record IsEnabled is false and SaveData does nothing, so the damaged text is not
    // overwritten.
    return std::nullopt;
  }
  return AdsPerMinuteTrackerData{numbers[0] == 1, numbers[1], numbers[2], numbers[3], numbers[4]};
}

void AdsPerMinuteTracker::Init() {
  if (*initialized || !*SavedData::initialized) return;
  initialized = true;
  if (*SavedData::first_run) {
    *data = AdsPerMinuteTrackerData{true};
    Log::info("User first run, AdsPerMinuteTracker will be enabled.");
    SaveData();
  } else if (const auto saved = SavedData::GetJSON(ADS_OVER_TIME_SAVEDATA_KEY); !saved.empty()) {
    *data = AdsPerMinuteTrackerData::Parse(saved);
  }
}

void AdsPerMinuteTracker::Update() {
  if (!*initialized) return Init();
  if (!IsEnabled()) return;
  // The return leaves the loop after one report, so marks that are due together go out in
  // ascending order, one per call.
  for (int minute : {30, 60, 120, 300})
    if ((*data)->lastMinuteTracked < minute && *SavedData::total_play_time / 60 >= minute) return Report(minute);
}

void AdsPerMinuteTracker::Report(int minute) {
  FirebaseWrapper::LogEventOnce("ads_in_" + std::to_string(minute) + "_mins", Json::object()
                                                                                  .set("rewardedWatched", (*data)->CurrentRewarded())
                                                                                  .set("interstitialWatched", (*data)->CurrentIntersitials())
                                                                                  .set("playableWatched", (*data)->CurrentPlayables()));
  (*data)->lastMinuteTracked = minute;
  SaveData();
}

// Saves at once: if the game is killed now, the next start must neither lose this player's count nor report a mark
// again.
void AdsPerMinuteTracker::SaveData() {
  if (!*data) return;
  SavedData::SetJSON(ADS_OVER_TIME_SAVEDATA_KEY, (*data)->ToText());
  SavedData::Save();
}

}  // namespace nibbets
