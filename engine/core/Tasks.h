#pragma once

#include <functional>

namespace engine {

// The worker threads behind all background tasks (see BackgroundTask.h for how work gets here).
class Tasks {
 public:
  // Waits until no task is left, including those that running tasks and their continuations start meanwhile.
  static void drain();
  // Waits like `drain`, but for at most so many seconds; tasks that have not begun by then are dropped, which is
  // logged. The engine ends with this call, since the last save may still be waiting for its turn.
  static bool finishWithin(double seconds);
  static constexpr double kPatienceAtExit = 10;

  // For tests: all started tasks are done before the next frame, so that nothing depends on the machine's speed.
  static void setFinishedBeforeFrames(bool on);
  static void beginFrame();

 private:
  friend class BackgroundWork;
  static void enqueue(std::function<void()> work);
};

// Call this before saved files are taken away or replaced: no write may come after it.
inline void drainTasks() { Tasks::drain(); }

}  // namespace engine
