#pragma once

#include <map>
#include <mutex>
#include <queue>
#include <string>

#include "engine/core/BackgroundTask.h"

namespace nibbets {

// Background tasks that must not overtake one another, such as writes to one file: those with the same name run one at
// a time in the order in which they were added, those with different names side by side.
class OrderedTasks {
 public:
  void add(const std::string& name, const engine::BackgroundTask<>& task) {
    task.whenDone([this, name] { startNext(name); });
    std::lock_guard lock(mutex_);
    auto& queue = queues_[name];
    queue.push(task);
    if (queue.size() == 1) task.start();
  }

 private:
  void startNext(const std::string& name) {
    std::lock_guard lock(mutex_);
    auto& queue = queues_[name];
    queue.pop();
    if (queue.empty())
      queues_.erase(name);
    else
      queue.front().start();
  }

  std::mutex mutex_;
  std::map<std::string, std::queue<engine::BackgroundTask<>>> queues_;
};

}  // namespace nibbets
