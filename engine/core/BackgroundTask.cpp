/*
 * Runs a piece of work once on the task system and keeps its outcome in a State that all copies
 * share. start() queues run(), which executes the work, stores `error` and `done` under the mutex,
 * and then calls the waiting continuations.
 */
#include "engine/core/BackgroundTask.h"

#include <mutex>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Tasks.h"

namespace engine {

struct BackgroundWork::State {
  std::mutex mutex;
  std::function<void()> work;
  std::vector<std::function<void()>> continuations;
  std::exception_ptr error;
  bool started = false;
  bool done = false;
};

namespace {

void runContinuation(const std::function<void()>& continuation) {
  guarded(continuation, [] { return "continuation of a background task"; });
}

}  // namespace

// Marked as started too, so that start() does not queue a task that has no work.
BackgroundWork::BackgroundWork() : BackgroundWork(nullptr) { state_->started = state_->done = true; }
BackgroundWork::BackgroundWork(std::function<void()> work) : state_(std::make_shared<State>()) { state_->work = std::move(work); }

void BackgroundWork::start() const {
  {
    std::lock_guard lock(state_->mutex);
    if (std::exchange(state_->started, true)) return;
  }
  // The lambda shares ownership, so the state lives on even if the last BackgroundWork that refers
  // to it goes away.
  Tasks::enqueue([state = state_] { run(state); });
}

void BackgroundWork::run(const std::shared_ptr<State>& state) {
  std::exception_ptr error;
  try {
    std::exchange(state->work, nullptr)();  // taken out of `state`, so that what the work has captured is freed as soon as it has run
  } catch (...) {
    error = std::current_exception();
    Log::exception("background task");
  }
  std::vector<std::function<void()>> continuations;
  {
    std::lock_guard lock(state->mutex);
    state->error = error;
    state->done = true;
    // Taken out under the lock but run after it: a continuation may call isDone() or whenDone(),
    // which lock the same non-recursive mutex.
    continuations.swap(state->continuations);
  }
  for (auto& continuation : continuations) runContinuation(continuation);
}

bool BackgroundWork::isDone() const {
  std::lock_guard lock(state_->mutex);
  return state_->done;
}

bool BackgroundWork::hasFailed() const {
  std::lock_guard lock(state_->mutex);
  return state_->error != nullptr;
}

std::string BackgroundWork::error() const {
  if (!hasFailed()) return {};
  try {
    rethrow();
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
  }
  return "unknown exception";
}

void BackgroundWork::whenDone(std::function<void()> continuation) const {
  {
    std::lock_guard lock(state_->mutex);
    // Check and push share one lock; otherwise run() could empty the list in between, and the
    // continuation would never run.
    if (!state_->done) {
      state_->continuations.push_back(std::move(continuation));
      return;
    }
  }
  Tasks::enqueue([continuation = std::move(continuation)] { runContinuation(continuation); });
}

void BackgroundWork::rethrow() const {
  std::lock_guard lock(state_->mutex);
  if (!state_->done) throw std::logic_error("this background task is not done yet");
  if (state_->error) std::rethrow_exception(state_->error);
}

}  // namespace engine
