#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Counts advertisements and reports them at marks of the whole play time, once each. It stands by itself: whoever wants
// its reports calls `Update` each frame and tells it of what was watched.
class AdsOverTimeTracker {
 public:
  static constexpr const char* ADS_OVER_TIME_SAVEDATA_KEY = "AdsOverTime";

  static void Initialize();
  static void Update();
  static void TrackInterstitialAdWatched();
  static void TrackRewardAdWatched();

 private:
  static void ReadData(const std::string& text);
  static void Report(int minute);
  static void SaveData();
  static inline Static<bool> initialized;
  static inline Static<bool> isDamaged;  // then nobody knows what was reported
  static inline Static<int> lastMinuteTracked{-1};
  static inline Static<int> interstitialsWatched, rewardedWatched;
};

}  // namespace nibbets
