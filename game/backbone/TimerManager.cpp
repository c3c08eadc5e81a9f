/*
 * Keeps the known timers in a list and mirrors each in two saved texts: one holds the state and
 * start time, the other the target time. A lookup tries the list first and then the saved data, so
 * callers that ask for the same key share one object. Timers save themselves through the free
 * functions here, which need a registered manager.
 */
#include "game/backbone/TimerManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/text/NumberText.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void SaveTimer(const Timer& timer) { TimerManager::Instance->SaveTimer(timer); }
void DeleteTimer(Timer& timer) { TimerManager::Instance->DeleteTimer(timer); }

void TimerManager::onCreated() {
  if (Instance.claim(this)) object->surviveSceneChanges();
}

TimerManager::TimerPointer TimerManager::GetTimer(const std::string& timerKey) {
  for (auto& timer : timerList)
    if (timer->Key() == timerKey) return timer;
  auto timer = ReadTimer(timerKey);
  if (timer) timerList.push_back(timer);
  return timer;
}

// Reads a timer from the saved data. A damaged timer is logged and deleted, so it counts as missing from then on.
TimerManager::TimerPointer TimerManager::ReadTimer(const std::string& timerKey) {
  if (!SavedData::HasKey(StartKey(timerKey))) return nullptr;
  const auto forget = [&](const std::string& why) {
    Log::warning(why);
    SavedData::DeleteKey(StartKey(timerKey));
    SavedData::DeleteKey(TargetKey(timerKey));
    return TimerPointer();
  };
  const auto start = SavedData::GetString(StartKey(timerKey));
  const auto target = NumberText::tryParse<std::int64_t>(SavedData::GetString(TargetKey(timerKey)));
  const auto bar = start.find('|');
  const auto state = NumberText::tryParse<int>(start.substr(0, bar));
  // A running timer started at 1000 is stored as "2|1000". The start time reaches to a second bar
  // or, without one, to the end of the text.
  const auto startTime =
      bar == std::string::npos ? std::nullopt : NumberText::tryParse<std::int64_t>(start.substr(bar + 1, start.find('|', bar + 1) - bar - 1));
  if (!state) return forget("Timer '" + timerKey + "' type parse failed");
  if (!startTime || !target) return forget("Timer " + (startTime ? TargetKey(timerKey) : StartKey(timerKey)) + " parse failed");
  // A stopped timer counts as missing, but unlike a damaged one it keeps its saved keys.
  if (*state == static_cast<int>(Timer::TimerState::NONE)) return nullptr;

  const bool completed = *state == static_cast<int>(Timer::TimerState::COMPLETED);
  // A start of 1000 and a target of 1600 give a duration of 600 seconds.
  auto timer = std::make_shared<Timer>(completed ? Timer::TimeSpan(0) : std::chrono::seconds(*target - *startTime), timerKey);
  timer->SetStartTime(*startTime);
  timer->SetTargetTime(*target);
  timer->LoadedTimer(true);
  if (completed) timer->SetState(Timer::TimerState::COMPLETED);
  return timer;
}

// A new timer is neither started nor saved here. With `Cancel` an existing timer is returned
// unchanged, and `wasCompleted` tells its state from before the rule was applied.
TimerManager::TimerPointer TimerManager::AddTimer(const std::string& timerKey, Timer::TimeSpan time, TimerAddRule rule, bool& wasCompleted) {
  wasCompleted = false;
  auto timer = GetTimer(timerKey);
  if (!timer) return timerList.emplace_back(std::make_shared<Timer>(time, timerKey));

  wasCompleted = timer->State() == Timer::TimerState::COMPLETED;
  if (rule == TimerAddRule::ExtendTime) timer->AddTime(time);
  if (rule == TimerAddRule::OverrideTime) {
    timer->SetTime(time, timerKey);
    // Otherwise the next `StartTimer` would resume the old times and ignore the new duration.
    timer->LoadedTimer(false);
    timer->SetState(Timer::TimerState::NONE);
    SaveTimer(*timer);
  }
  return timer;
}

void TimerManager::SaveTimer(const Timer& timer) {
  // A listener may delete a timer while it completes; the save that follows in `Complete` must not
  // bring its keys back.
  if (timer.IsDeleted()) return;
  SavedData::SetString(StartKey(timer.Key()), std::to_string(static_cast<int>(timer.State())) + "|" + std::to_string(timer.GetStartTime()));
  SavedData::SetString(TargetKey(timer.Key()), std::to_string(timer.GetTargetTime()));
}

void TimerManager::DeleteTimer(Timer& timer) {
  timer.SetDeleted();
  if (SavedData::HasKey(StartKey(timer.Key()))) {
    SavedData::DeleteKey(StartKey(timer.Key()));
    SavedData::DeleteKey(TargetKey(timer.Key()));
  }
  // This comes last because dropping the list's pointer may destroy `timer`.
  std::erase_if(timerList, [&](auto& other) { return other.get() == &timer; });
}

void TimerManager::ResetAllLoadedTimers() {
  Log::info("timer count: " + std::to_string(timerList.size()));
  const auto timers = std::exchange(timerList, {});  // a listener of an ending timer may add a timer with the same key
  for (auto& timer : timers) {
    // Lets a running timer whose time is up call its listeners before its state is wiped.
    timer->IsDone();
    timer->SetState(Timer::TimerState::NONE);
  }
  for (auto& timer : timers) {
    Log::info("saving timer  " + timer->Key());
    SaveTimer(*timer);
  }
  timerList.clear();
}

}  // namespace nibbets
