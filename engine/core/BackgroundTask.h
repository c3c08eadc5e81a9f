#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

namespace engine {

// The part of a background task that does not depend on the type of its result. Game code uses BackgroundTask below.
class BackgroundWork {
 public:
  BackgroundWork();
  explicit BackgroundWork(std::function<void()> work);

  // May be called from any thread. Starting a task a second time changes nothing.
  void start() const;
  bool isDone() const;
  bool hasFailed() const;
  std::string error() const;  // the message of the exception that the work threw, else ""

  // Runs `continuation` on the thread that finishes the task, also if the work failed; `isDone` is true by then. If the
  // task is done already, the continuation runs on a background thread, too, never inside this call.
  void whenDone(std::function<void()> continuation) const;

 protected:
  void rethrow() const;  // also throws when the task is not done

 private:
  struct State;
  static void run(const std::shared_ptr<State>& state);
  std::shared_ptr<State> state_;
};

// Work that is done beside the game, such as writing a file: made, handed around, started by anyone, and asked each
// frame whether it is done. What it throws is logged and kept. Copies are the same task.
template <class T = void>
class BackgroundTask : public BackgroundWork {
 public:
  BackgroundTask() = default;  // done from the start, and without a result
  explicit BackgroundTask(std::function<T()> work) : BackgroundTask(std::move(work), std::make_shared<std::optional<T>>()) {}

  // Throws what the work threw, or a `logic_error` while the work is not done yet: waiting here would block the game.
  const T& result() const {
    rethrow();
    if (!result_ || !*result_) throw std::logic_error("this background task has no result");
    return **result_;
  }

 private:
  BackgroundTask(std::function<T()> work, std::shared_ptr<std::optional<T>> result)
      : BackgroundWork([work = std::move(work), result] { result->emplace(work()); }), result_(std::move(result)) {}
  std::shared_ptr<std::optional<T>> result_;
};

template <>
class BackgroundTask<void> : public BackgroundWork {
 public:
  BackgroundTask() = default;
  explicit BackgroundTask(std::function<void()> work) : BackgroundWork(std::move(work)) {}
  void result() const { rethrow(); }
};

// Makes a task and starts it: `auto loaded = inBackground([=] { return Files::readText(path); });`
template <class Work>
auto inBackground(Work work) {
  BackgroundTask<std::invoke_result_t<Work>> task(std::move(work));
  task.start();
  return task;
}

}  // namespace engine
