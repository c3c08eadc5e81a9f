/*
 * Keeps two running counts of watched advertisements and the last reported mark in static fields,
 * and writes all three as one saved text. Update and both Track methods call Initialize first,
 * which loads that text once the saved data is ready. Update then compares the play time with the
 * marks and hands a due one to Report, which sends the counts to both analytics services.
 */
#include "services/ads_analytics/analytics/AdsOverTimeTracker.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

namespace nibbets {

void AdsOverTimeTracker::Initialize() {
  if (*initialized || !*SavedData::initialized) return;
  if (SavedData::HasKey(ADS_OVER_TIME_SAVEDATA_KEY)) ReadData(SavedData::GetString(ADS_OVER_TIME_SAVEDATA_KEY));
  initialized = true;
}

void AdsOverTimeTracker::ReadData(const std::string& text) {
  std::vector<int> numbers;
  for (auto& piece : Split(text, '|'))
    if (const auto number = NumberText::tryParse<int>(piece)) numbers.push_back(*number);
  // Pieces that are not numbers were skipped above, so the size shows the damage: "30|x|2" yields
  // two numbers instead of three.
  isDamaged = numbers.size() != 3;
  if (*isDamaged) return Log::warning("AdsOverTimeTracker: the saved text is damaged, nothing more is reported: " + text);
  lastMinuteTracked = numbers[0];
  interstitialsWatched = numbers[1];
  rewardedWatched = numbers[2];
}

void AdsOverTimeTracker::Update() {
  Initialize();
  if (!*initialized || *isDamaged) return;
  // One mark is reported per call, the lowest one due: with 30 already reported and 130 minutes
  // played, this call reports 60 and the next one 120.
  for (int minute : {30, 60, 120, 300})
    if (*lastMinuteTracked < minute && *SavedData::total_play_time / 60 >= minute) return Report(minute);
}

void AdsOverTimeTracker::Report(int minute) {
  const auto mark = std::to_string(minute);
  const int interstitials = *interstitialsWatched, rewarded = *rewardedWatched;
  FirebaseWrapper::LogEvent("ads_in_" + mark + "_mins", Json::object().set("interstitial_ads", interstitials).set("rewarded_ads", rewarded));
  KivoPulse::TrackEvent("Generic", "Interstitial Ads In Minutes", mark, std::to_string(interstitials), interstitials);
  KivoPulse::TrackEvent("Generic", "Rewarded Ads In Minutes", mark, std::to_string(rewarded), rewarded);
  lastMinuteTracked = minute;
  SaveData();
}

void AdsOverTimeTracker::TrackInterstitialAdWatched() {
  Initialize();
  ++*interstitialsWatched;
  SaveData();
}

void AdsOverTimeTracker::TrackRewardAdWatched() {
  Initialize();
  ++*rewardedWatched;
  SaveData();
}

void AdsOverTimeTracker::SaveData() {
  // The damaged text stays as it is in the saved data, so the next start finds it damaged again.
  if (*isDamaged) return;
  SavedData::SetString(ADS_OVER_TIME_SAVEDATA_KEY,
                       std::to_string(*lastMinuteTracked) + "|" + std::to_string(*interstitialsWatched) + "|" + std::to_string(*rewardedWatched));
}

}  // namespace nibbets
