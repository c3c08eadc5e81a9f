#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Mortal.h"
#include "engine/core/Ref.h"

namespace engine {

class Component;

// A piece of game code that spans many frames and waits in between: `co_await seconds(2);`. Write it as a member
// function of a component and start it with `start(Blink())`; it runs at once to its first wait and ends with its
// object.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(frame_, other.frame_);
    return *this;
  }
  ~Routine() {
    if (frame_) frame_.destroy();
  }
  Frame release() { return std::exchange(frame_, {}); }

 private:
  explicit Routine(Frame frame) : frame_(frame) {}
  Frame frame_;
};

// The moments of a frame in which waiting routines go on.
enum class WakeUp { Routines, PhysicsStep, EndOfFrame };

// What a waiting routine waits for: it goes on in the first `moment` in which `isOver` answers true.
struct Wait {
  WakeUp moment = WakeUp::Routines;
  bool (*isOver)(void* what) = nullptr;  // null: the wait is over at the next `moment`
  void* what = nullptr;
};

// One started routine, with the inner routines that it waits for.
class RoutineRun : public Mortal {
 public:
  RoutineRun(Component* owner, Routine routine);
  ~RoutineRun() override;

  // Runs on until the next wait; returns whether anything is left to run.
  bool resume();
  // A routine that stops itself still runs to its next wait.
  void stop();

  bool isWaitingFor(WakeUp moment) const { return !running_ && wait_.moment == moment; }
  bool isWaitOver() const { return !wait_.isOver || wait_.isOver(wait_.what); }
  std::int64_t waitingSince() const { return waitingSince_; }
  Component* owner() const { return owner_; }
  std::string place() const;

  void waitFor(Wait wait) { wait_ = wait; }
  void enter(Routine::Frame inner);

 private:
  void unwind();
  void end();

  Component* owner_;
  std::vector<Routine::Frame> frames_;  // the innermost last
  Wait wait_;
  std::int64_t waitingSince_ = -1;
  bool running_ = false;
  bool stopped_ = false;
};

// Tells whether a routine still runs, and stops it.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(RoutineRun* run) : run_(run) {}
  bool isRunning() const { return run_ != nullptr; }
  void stop() {
    if (auto* run = run_.get()) run->stop();
    run_ = nullptr;
  }

 private:
  Ref<RoutineRun> run_;
};

// All routines of the running game, in the order in which they were started.
class Routines {
 public:
  static RoutineHandle start(Component* owner, Routine routine);
  // Starts a routine that belongs to no object and goes on over scene changes.
  static RoutineHandle startFree(Routine routine);
  static void stopAllOf(const Component* owner);
  static void wake(WakeUp moment);
  static std::size_t count();

 private:
  static RoutineHandle begin(Component* owner, Routine routine);
};

// ---- What a routine can wait for. A wait for a number of seconds is over in the first frame whose game time has
// reached its end, never in the frame in which it began.

struct SecondsWait {
  double seconds;
  double end = 0;
};
struct MomentWait {
  WakeUp moment;
};
template <class Condition>
struct ConditionWait {
  Condition condition;
};

inline MomentWait nextFrame() { return {WakeUp::Routines}; }
inline MomentWait physicsStep() { return {WakeUp::PhysicsStep}; }
inline MomentWait endOfFrame() { return {WakeUp::EndOfFrame}; }
inline SecondsWait seconds(double seconds) { return {seconds}; }

// The compiler destroys temporaries with destructors inside a co_await twice, so a condition that holds such values
// must be a variable: `auto arrived = [=] { ... }; co_await until(arrived);`
template <class Condition>
auto until(Condition&& condition) {
  using Plain = std::remove_reference_t<Condition>;
  if constexpr (std::is_lvalue_reference_v<Condition>) {
    return ConditionWait<Plain*>{&condition};
  } else {
    static_assert(std::is_trivially_destructible_v<Plain>, "put this condition into a variable first");
    return ConditionWait<Plain>{std::move(condition)};
  }
}

double gameTimeForWaits();

struct Routine::promise_type {
  RoutineRun* run = nullptr;
  std::exception_ptr error;       // what this routine threw
  std::exception_ptr innerError;  // what the routine it waited for threw

  Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  struct MomentAwaiter {
    promise_type* promise;
    WakeUp moment;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame) { promise->run->waitFor({moment}); }
    void await_resume() const noexcept {}
  };
  struct SecondsAwaiter {
    promise_type* promise;
    double end;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame) {
      promise->run->waitFor({WakeUp::Routines, [](void* self) { return gameTimeForWaits() >= static_cast<SecondsAwaiter*>(self)->end; }, this});
    }
    void await_resume() const noexcept {}
  };
  template <class Condition>
  struct ConditionAwaiter {
    promise_type* promise;
    Condition condition;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame) {
      promise->run->waitFor({WakeUp::Routines, [](void* self) { return static_cast<ConditionAwaiter*>(self)->holds(); }, this});
    }
    void await_resume() const noexcept {}
    bool holds() {
      if constexpr (std::is_pointer_v<Condition>) {
        return static_cast<bool>((*condition)());
      } else {
        return static_cast<bool>(condition());
      }
    }
  };
  struct InnerAwaiter {
    promise_type* promise;
    Frame inner;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame) { promise->run->enter(inner); }
    void await_resume() const {
      if (promise->innerError) std::rethrow_exception(std::exchange(promise->innerError, nullptr));
    }
  };

  MomentAwaiter await_transform(MomentWait wait) { return {this, wait.moment}; }
  SecondsAwaiter await_transform(SecondsWait wait) { return {this, gameTimeForWaits() + wait.seconds}; }
  template <class Condition>
  ConditionAwaiter<Condition> await_transform(ConditionWait<Condition> wait) {
    return {this, wait.condition};
  }
  // The inner routine runs as a part of this one: stopping this one stops the inner one, too.
  InnerAwaiter await_transform(Routine&& inner) { return {this, inner.release()}; }
};

}  // namespace engine
