#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Counts the advertisements that were watched, and reports the count once at each mark of the whole play time. The game
// must call `Update` each frame and one of the `Track` methods for each advertisement.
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
  static inline Static<bool> isDamaged;  // The saved marks are unreadable, so nothing more is reported.
  static inline Static<int> lastMinuteTracked{-1};
  static inline Static<int> interstitialsWatched, rewardedWatched;
};

}  // namespace nibbets
