#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// Coroutines that belong to no scene object and so outlive scenes and pauses. All of it happens on the main thread.
class AsyncFrames {
 public:
  static void started(std::coroutine_handle<> frame);
  static void ended(std::coroutine_handle<> frame);
  static void bind(std::coroutine_handle<> frame, Ref<const Mortal> owner);
  // Goes on with a frame, or ends it silently when its owner has died.
  static void resume(std::coroutine_handle<> frame);
  static void resumeNextFrame(std::coroutine_handle<> frame);
  static void resumeAtRealTime(std::coroutine_handle<> frame, double time);
  static double realTime();
  static void deliver();  // for the frame loop
  static void endAll();
  static void reportUnheard(std::exception_ptr error);
};

struct Nothing {};

// An event that happens once, with a value or an error. Any number of asynchronous functions may wait for it: `co_await
// answer`.
template <class T = Nothing>
class Signal {
 public:
  Signal() : state_(std::make_shared<State>()) {}

  bool isSet() const { return state_->value || state_->error; }
  const T* value() const { return state_->value ? &*state_->value : nullptr; }
  // Only the first call of `set` or `fail` has an effect.
  void set(T value = {}) const {
    if (isSet()) return;
    state_->value = std::move(value);
    wake();
  }
  void fail(std::exception_ptr error) const {
    if (isSet()) return;
    state_->error = error;
    wake();
  }

  class Awaiter;
  Awaiter operator co_await() const { return Awaiter(state_); }

 private:
  struct State {
    std::optional<T> value;
    std::exception_ptr error;
    bool heard = false;
    std::vector<std::coroutine_handle<>> waiting;
    ~State() {
      if (error && !heard) AsyncFrames::reportUnheard(error);
    }
  };
  void wake() const {
    const auto keep = state_;
    for (auto frame : std::exchange(keep->waiting, {})) AsyncFrames::resume(frame);
  }
  std::shared_ptr<State> state_;
};

template <class T>
class Signal<T>::Awaiter {
 public:
  explicit Awaiter(std::shared_ptr<State> state) : state_(std::move(state)) {}
  bool await_ready() const { return state_->value || state_->error; }
  void await_suspend(std::coroutine_handle<> frame) { state_->waiting.push_back(frame); }
  T await_resume() const {
    state_->heard = true;
    if (state_->error) std::rethrow_exception(state_->error);
    return *state_->value;
  }

 private:
  std::shared_ptr<State> state_;
};

struct NextFrameWait {
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<> frame) { AsyncFrames::resumeNextFrame(frame); }
  void await_resume() const {}
};
struct RealTimeWait {
  double seconds;
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<> frame) { AsyncFrames::resumeAtRealTime(frame, AsyncFrames::realTime() + seconds); }
  void await_resume() const {}
};

// Waits for an Async function: until the next frame, or for a while of real time, which also runs on during pauses.
inline NextFrameWait anotherFrame() { return {}; }
inline RealTimeWait milliseconds(double count) { return {count / 1000}; }

// The return type of an asynchronous function. Such a function runs at once to its first wait; its caller can
// `co_await` its value, or just let it run. An error that nobody waits for ends in the log.
template <class T = Nothing>
class Async {
 public:
  struct PromiseBase {
    Signal<T> result;
    ~PromiseBase() = default;
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { result.fail(std::current_exception()); }
  };
  struct ValuePromise : PromiseBase {
    void return_value(T value) { this->result.set(std::move(value)); }
  };
  struct VoidPromise : PromiseBase {
    void return_void() { this->result.set(); }
  };
  struct promise_type : std::conditional_t<std::is_same_v<T, Nothing>, VoidPromise, ValuePromise> {
    promise_type() { AsyncFrames::started(frame()); }
    ~promise_type() { AsyncFrames::ended(frame()); }
    std::coroutine_handle<promise_type> frame() { return std::coroutine_handle<promise_type>::from_promise(*this); }
    Async get_return_object() { return Async(this->result, frame()); }
    std::suspend_never initial_suspend() noexcept { return {}; }
  };

  bool isDone() const { return result_.isSet(); }
  const T* value() const { return result_.value(); }
  // The function ends silently once `owner` has died; an inactive owner does not stop it.
  Async& untilDeathOf(Ref<const Mortal> owner) {
    if (!isDone()) AsyncFrames::bind(frame_, owner);
    return *this;
  }
  auto operator co_await() const { return result_.operator co_await(); }

 private:
  Async(Signal<T> result, std::coroutine_handle<> frame) : result_(std::move(result)), frame_(frame) {}
  Signal<T> result_;
  std::coroutine_handle<> frame_;
};

}  // namespace engine
