#include "game/backbone/Timer.h"

#include "engine/core/Time.h"
#include "game/backbone/TimerManager.h"

namespace nibbets {
namespace {
std::int64_t WholeSeconds(Timer::TimeSpan time) { return std::chrono::duration_cast<std::chrono::seconds>(time).count(); }
}  // namespace

void Timer::StartTimer() {
  if (state != TimerState::NONE) return;
  state = TimerState::RUNNING;
  if (std::exchange(justLoaded, false)) return;
  startTime = Time::unixSeconds();
  targetTime = startTime + WholeSeconds(timeLeft);
  SaveTimer(*this);
}

void Timer::StopTimer(bool activateTimerEndEvent) {
  if (activateTimerEndEvent) return Complete();
  state = TimerState::NONE;
  SaveTimer(*this);
}

// Calls the listeners before the state changes. `completing` prevents a second completion when a listener asks this
// timer whether it is done.
void Timer::Complete() {
  if (completing) return;
  completing = true;
  TimerEndEvent(key);
  completing = false;
  state = TimerState::COMPLETED;
  SaveTimer(*this);
}

void Timer::AddTime(TimeSpan time) {
  timeLeft += time;
  if (state != TimerState::RUNNING) return;
  targetTime += WholeSeconds(time);
  SaveTimer(*this);
}

// If the clock of the device was set back since the start, the timer begins anew: else it would last longer than it was meant to.
void Timer::FollowClock() {
  const auto ahead = startTime - Time::unixSeconds();
  if (state != TimerState::RUNNING || ahead <= 0) return;
  startTime -= ahead;
  targetTime -= ahead;
  SaveTimer(*this);
}

// A completed timer stays done, even if the player sets the clock of the device back.
bool Timer::IsDone() {
  if (state == TimerState::COMPLETED) return true;
  FollowClock();
  if (targetTime - Time::unixSeconds() > 0) return false;
  if (state == TimerState::RUNNING) Complete();
  return true;
}

std::int64_t Timer::GetTimeLeft() { return IsDone() ? 0 : targetTime - Time::unixSeconds(); }

void Timer::SetTime(TimeSpan time, const std::string& saveKey) {
  timeLeft = time;
  key = saveKey;
}

}  // namespace nibbets
