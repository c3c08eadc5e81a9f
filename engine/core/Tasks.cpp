#include "engine/core/Tasks.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

struct Pool {
  std::mutex mutex;
  std::condition_variable hasWork;
  std::condition_variable isIdle;
  std::deque<std::function<void()>> queue;
  int running = 0;
  bool hasWorkers = false;

  bool idle() const { return queue.empty() && running == 0; }

  void work() {
    std::unique_lock lock(mutex);
    for (;;) {
      hasWork.wait(lock, [&] { return !queue.empty(); });
      auto next = std::move(queue.front());
      queue.pop_front();
      ++running;
      lock.unlock();
      next();
      next = nullptr;  // frees what the task has captured before anyone learns that the task is over
      lock.lock();
      --running;
      if (idle()) isIdle.notify_all();
    }
  }

  // Starts at least two workers, so that one slow file never holds up all other tasks.
  void hireWorkers() {
    if (std::exchange(hasWorkers, true)) return;
    const int count = std::clamp(static_cast<int>(std::thread::hardware_concurrency()) / 2, 2, 8);
    for (int i = 0; i < count; ++i) std::thread([this] { work(); }).detach();
  }
};

// The pool is never destroyed: a worker that hangs in a system call may outlive everything else.
Pool& pool() {
  static Pool* const pool = new Pool;
  return *pool;
}

Static<bool> finishedBeforeFrames{false};

}  // namespace

void Tasks::enqueue(std::function<void()> work) {
  auto& p = pool();
  {
    std::lock_guard lock(p.mutex);
    p.hireWorkers();
    p.queue.push_back(std::move(work));
  }
  p.hasWork.notify_one();
}

void Tasks::drain() {
  auto& p = pool();
  std::unique_lock lock(p.mutex);
  p.isIdle.wait(lock, [&] { return p.idle(); });
}

bool Tasks::finishWithin(double seconds) {
  auto& p = pool();
  std::deque<std::function<void()>> dropped;
  std::unique_lock lock(p.mutex);
  if (p.isIdle.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return p.idle(); })) return true;
  dropped.swap(p.queue);
  const int stuck = p.running;
  lock.unlock();
  Log::error("background tasks did not end in time: " + std::to_string(stuck) + " still running, " + std::to_string(dropped.size()) + " dropped");
  return false;
}

void Tasks::setFinishedBeforeFrames(bool on) { finishedBeforeFrames = on; }

void Tasks::beginFrame() {
  if (!finishedBeforeFrames) return;
  drain();
  Log::deliverQueued();
}

}  // namespace engine
