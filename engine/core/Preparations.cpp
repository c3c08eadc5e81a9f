#include "engine/core/Preparations.h"

#include <algorithm>
#include <condition_variable>
#include <deque>

#include "engine/core/Log.h"

namespace engine {
namespace {

constexpr unsigned kMostThreads = 4;

struct State {
  std::mutex mutex;
  std::condition_variable changed;
  std::deque<std::weak_ptr<Preparations::Work>> queue;
  bool running = false;
};

// The state is never destroyed: threads may still wait for `changed` when the program ends, and its destructor would
// wait for them for ever.
State& state() {
  static State* const state = new State;
  return *state;
}

}  // namespace

// Leaves one processor core to the game itself.
Preparations::Preparations() {
  state().running = true;
  const auto cores = std::max(std::thread::hardware_concurrency(), 2u) - 1;
  for (unsigned i = 0; i < std::min(cores, kMostThreads); ++i) threads_.emplace_back(&Preparations::run);
}

Preparations::~Preparations() {
  {
    std::lock_guard lock(state().mutex);
    state().running = false;
    state().queue.clear();
  }
  state().changed.notify_all();
  for (auto& thread : threads_) thread.join();
}

void Preparations::add(const std::shared_ptr<Work>& work) {
  {
    std::lock_guard lock(state().mutex);
    if (!state().running) return;
    state().queue.push_back(work);
  }
  state().changed.notify_one();
}

void Preparations::run() {
  auto& s = state();
  std::unique_lock lock(s.mutex);
  for (;;) {
    s.changed.wait(lock, [&] { return !s.running || !s.queue.empty(); });
    if (!s.running) return;
    const auto work = s.queue.front().lock();
    s.queue.pop_front();
    lock.unlock();
    try {
      if (work) work->finish();
    } catch (...) {
      Log::exception("something made beside the game");
    }
    lock.lock();
  }
}

}  // namespace engine
