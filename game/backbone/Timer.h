#pragma once

#include <chrono>

#include "framework/Prelude.h"

namespace nibbets {

// Counts down to a moment of the device's clock, also while the game is closed. The timer ends only when its owner
// calls `IsDone` or `GetTimeLeft`.
class Timer {
 public:
  enum class TimerState { NONE = 0, COMPLETED = 1, RUNNING = 2 };
  // The unit of the durations in saved games.
  using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

  Timer() = default;
  Timer(TimeSpan time, std::string timerKey) : key(std::move(timerKey)), timeLeft(time) {}

  Event<std::string> TimerEndEvent;  // raised once for each completion, with the timer's key

  void StartTimer();
  void StopTimer(bool activateTimerEndEvent);
  void AddTime(TimeSpan time);
  bool IsDone();
  std::int64_t GetTimeLeft();  // in seconds

  void LoadedTimer(bool loaded) { justLoaded = loaded; }
  void SetTime(TimeSpan time, const std::string& saveKey);
  std::int64_t GetTargetTime() const { return targetTime; }
  void SetTargetTime(std::int64_t unixTime) { targetTime = unixTime; }
  std::int64_t GetStartTime() const { return startTime; }
  void SetStartTime(std::int64_t unixTime) { startTime = unixTime; }

  const std::string& Key() const { return key; }
  TimeSpan Duration() const { return timeLeft; }
  TimerState State() const { return state; }
  void SetState(TimerState newState) { state = newState; }
  // A deleted timer is never saved again, even if it is still used.
  void SetDeleted() { deleted = true; }
  bool IsDeleted() const { return deleted; }

 private:
  void Complete();
  void FollowClock();

  TimerState state = TimerState::NONE;
  std::string key;
  TimeSpan timeLeft{0};  // the duration when the timer is started
  std::int64_t startTime = 0;
  std::int64_t targetTime = 0;
  bool justLoaded = false;  // the next `StartTimer` only resumes the saved timer
  bool completing = false;
  bool deleted = false;
};

}  // namespace nibbets
