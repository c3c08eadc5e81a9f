/*
 * Runs coroutines as stacks of frames, the outermost routine first and the innermost at the back.
 * A new run is resumed at once until it waits or ends; later `wake` resumes those whose wait is
 * over. A run that ends is only marked dead, and leaves the shared list when no start or wake is
 * under way, because a routine may start or stop others while it runs.
 */
#include "engine/core/Routine.h"

#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

using Runs = std::vector<std::unique_ptr<RoutineRun>>;
Static<Runs> runs;
Static<int> wakeDepth;

void dropFinished() {
  // Erasing now would destroy runs, or shift places, that a caller further up still uses.
  if (*wakeDepth > 0) return;
  std::erase_if(*runs, [](const std::unique_ptr<RoutineRun>& run) { return !run->isAlive(); });
}

}  // namespace

double gameTimeForWaits() { return Time::game(); }

RoutineRun::RoutineRun(Component* owner, Routine routine) : owner_(owner) {
  if (owner_) ++owner_->routines_;
  enter(routine.release());
}

RoutineRun::~RoutineRun() { unwind(); }

void RoutineRun::end() {
  // Keeps the owner's count from being lowered twice.
  if (!isAlive()) return;
  if (owner_) --owner_->routines_;
  die();
}

std::string RoutineRun::place() const { return owner_ ? owner_->describePlace("routine") : "free routine"; }

void RoutineRun::enter(Routine::Frame inner) {
  inner.promise().run = this;
  frames_.push_back(inner);
}

bool RoutineRun::resume() {
  running_ = true;
  waitingSince_ = Time::frameCount();
  while (!frames_.empty() && !stopped_) {
    // The depth shows what the routine did. If it entered another, 1 becomes 2 and the loop goes
    // on with the inner one; if it only waits, the depth is unchanged and the loop ends.
    const auto depth = frames_.size();
    const auto frame = frames_.back();
    wait_ = {};
    frame.resume();
    if (frame.done()) {
      // Copied out first, since the promise dies with its frame. An error passes to the routine
      // that was waiting for this one, and is logged only when none is left.
      auto error = frame.promise().error;
      frames_.pop_back();
      frame.destroy();
      if (error && frames_.empty())
        guarded([&] { std::rethrow_exception(error); }, [&] { return place(); });
      else if (error)
        frames_.back().promise().innerError = error;
    } else if (frames_.size() == depth) {
      break;  // the innermost routine waits, and has not entered another one that could run on
    }
  }
  running_ = false;
  if (stopped_) unwind();
  if (frames_.empty()) end();
  return !frames_.empty();
}

void RoutineRun::stop() {
  stopped_ = true;
  // A coroutine may not be destroyed while it executes, so a routine that stops itself is unwound
  // by `resume` once it has suspended.
  if (running_) return;
  unwind();
  end();
}

void RoutineRun::unwind() {
  // Innermost first, as inner frames may refer to what outer ones hold.
  while (!frames_.empty()) {
    const auto frame = frames_.back();
    frames_.pop_back();
    frame.destroy();
  }
}

RoutineHandle Routines::start(Component* owner, Routine routine) {
  if (!owner->isAlive() || !owner->object->isActiveInHierarchy()) {
    Log::error("A routine was started on an object that is not active: " + owner->describePlace("routine"));
    return {};
  }
  return begin(owner, std::move(routine));
}

RoutineHandle Routines::startFree(Routine routine) { return begin(nullptr, std::move(routine)); }

RoutineHandle Routines::begin(Component* owner, Routine routine) {
  // The list holds pointers, so `run` stays valid when the routine starts others and the list
  // grows.
  auto* run = runs->emplace_back(std::make_unique<RoutineRun>(owner, std::move(routine))).get();
  RoutineHandle handle(run);
  ++*wakeDepth;
  run->resume();
  --*wakeDepth;
  dropFinished();
  return handle;
}

void Routines::stopAllOf(const Component* owner) {
  if (owner->routines_ == 0) return;
  for (std::size_t i = 0; i < runs->size(); ++i)
    if ((*runs)[i]->owner() == owner && (*runs)[i]->isAlive()) (*runs)[i]->stop();
  dropFinished();
}

void Routines::wake(WakeUp moment) {
  const auto frame = Time::frameCount();
  // Runs started during this wake lie beyond `count` and are not visited.
  const auto count = runs->size();
  ++*wakeDepth;
  for (std::size_t i = 0; i < count; ++i) {
    auto* run = (*runs)[i].get();
    if (!run->isAlive() || !run->isWaitingFor(moment)) continue;
    // A run that was already resumed in this frame waits for a later one.
    if (moment == WakeUp::Routines && run->waitingSince() == frame) continue;
    bool over = false;
    // If the wait condition throws, `over` stays false and the run is stopped, so it does not
    // throw again at the next wake.
    if (!guarded([&] { over = run->isWaitOver(); }, [&] { return run->place(); })) run->stop();
    if (over) run->resume();
  }
  --*wakeDepth;
  dropFinished();
}

std::size_t Routines::count() {
  return std::count_if(runs->begin(), runs->end(), [](auto& run) { return run->isAlive(); });
}

}  // namespace engine
