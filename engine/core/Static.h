#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>

namespace engine {

// Every static value of the engine and the game that can change is held by a Static, so that "start again from
// nothing" is one call: tests run many engines in one process.
class Resettable {
 public:
  static void resetAll();

 protected:
  Resettable();
  virtual ~Resettable() = default;
  virtual void reset() = 0;

 private:
  Resettable* next_;
};

// Use as a static member: `static inline Static<int> attempts{3};`, `*attempts += 1`, `attempts->...`.
template <class T>
class Static : Resettable {
 public:
  Static() : make_([] { return std::make_unique<T>(); }), value_(make_()) {}
  template <class Initial>
  requires std::constructible_from<T, Initial>
  explicit Static(Initial initial) : make_([initial] { return std::make_unique<T>(initial); }), value_(make_()) {}

  T& operator*() { return *value_; }
  T* operator->() { return value_.get(); }
  operator T&() { return *value_; }
  Static& operator=(T value) {
    *value_ = std::move(value);
    return *this;
  }

 private:
  void reset() override { value_ = make_(); }

  std::function<std::unique_ptr<T>()> make_;
  std::unique_ptr<T> value_;
};

}  // namespace engine
