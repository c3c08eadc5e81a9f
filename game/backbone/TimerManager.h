#pragma once

#include "engine/scene/Single.h"
#include "game/backbone/Timer.h"

namespace nibbets {

// What `AddTimer` does when a timer with the key already exists.
enum class TimerAddRule { OverrideTime = 0, ExtendTime = 1, Cancel = 2 };

// Finds all timers by their keys, and keeps them in the saved data.
class TimerManager : public Component {
 public:
  static inline const std::string TimerPrefix = "Timer_";
  static inline const std::string TimerSuffixStart = "_StartTime";
  static inline const std::string TimerSuffixTarget = "_TargetTime";
  static inline Single<TimerManager> Instance;

  using TimerPointer = std::shared_ptr<Timer>;
  TimerPointer GetTimer(const std::string& timerKey);  // null when there is no such timer
  TimerPointer AddTimer(const std::string& timerKey, Timer::TimeSpan time, TimerAddRule rule, bool& wasCompleted);
  void SaveTimer(const Timer& timer);
  void DeleteTimer(Timer& timer);
  void ResetAllLoadedTimers();

  void onCreated() override;

 private:
  static TimerPointer ReadTimer(const std::string& timerKey);
  static std::string StartKey(const std::string& timerKey) { return TimerPrefix + timerKey + TimerSuffixStart; }
  static std::string TargetKey(const std::string& timerKey) { return TimerPrefix + timerKey + TimerSuffixTarget; }

  std::vector<TimerPointer> timerList;
};

void SaveTimer(const Timer& timer);
void DeleteTimer(Timer& timer);

}  // namespace nibbets
