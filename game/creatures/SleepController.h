#pragma once

#include "framework/Prelude.h"
#include "game/creatures/Direction.h"

namespace nibbets {

// From when to when a creature sleeps, in Unix seconds.
struct SleepData {
  std::int64_t start = 0;
  std::int64_t end = 0;
};

// Lets a creature sleep, and wakes it when it has slept enough.
class SleepController : public Component {
 public:
  using Ending = std::function<void(bool success, float slept)>;
  bool IsSleeping = false;

  void Init() {}
  void StartSleepFor(SleepData sleep, Direction, Ending onEnd) {
    sleeping.stop();
    IsSleeping = true;
    data = sleep;
    onSleepEnd = std::move(onEnd);
    sleeping = start(Sleep());
  }
  // Nothing when it does not sleep.
  void End(bool, std::function<void()> callback) {
    if (!IsSleeping) return;
    sleeping.stop();
    const auto slept = static_cast<float>(Time::unixSeconds() - data.start) / static_cast<float>(std::max<std::int64_t>(data.end - data.start, 1));
    if (callback) callback();
    Report(false, slept);
  }

 private:
  Routine Sleep() {
    const auto isMorning = [this] { return Time::unixSeconds() >= data.end; };
    co_await until(isMorning);
    Report(true, 1);
  }
  void Report(bool success, float slept) {
    IsSleeping = false;
    if (const auto report = std::exchange(onSleepEnd, {})) report(success, slept);
  }

  SleepData data;
  Ending onSleepEnd;
  RoutineHandle sleeping;
};

}  // namespace nibbets
