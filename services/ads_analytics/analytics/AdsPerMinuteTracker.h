#pragma once

#include <optional>

#include "framework/Prelude.h"

namespace nibbets {

// Reports, once for each mark, how many advertisements a player has seen in the first 30, 60, 120 and 300 minutes of
// play.
class AdsPerMinuteTracker {
 public:
  static constexpr const char* ADS_OVER_TIME_SAVEDATA_KEY = "AdsPerMinute";

  static void Init();
  static void Update();
  static void OnApplicationQuit() { SaveData(); }
  static bool IsEnabled() { return *data && (*data)->enabled; }

 private:
  // Totals up to the end of the last session.
  struct AdsPerMinuteTrackerData {
    bool enabled = false;
    int lastMinuteTracked = 0;
    int totalInterstitials = 0, totalRewarded = 0, totalPlayable = 0;
    int CurrentIntersitials() const;
    int CurrentRewarded() const;
    int CurrentPlayables() const;
    std::string ToText() const;
    static std::optional<AdsPerMinuteTrackerData> Parse(const std::string& text);
  };
  static void Report(int minute);
  static void SaveData();
  static inline Static<bool> initialized;
  static inline Static<std::optional<AdsPerMinuteTrackerData>> data;
};

}  // namespace nibbets
