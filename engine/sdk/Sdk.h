#pragma once

#include <concepts>
#include <memory>

#include "engine/core/Static.h"

namespace engine {

// An outside library that the game calls through the interface T. There is always an implementation: unless another was
// chosen it is a simulated one, which records the calls and has no advertisements.
template <class T>
class Sdk {
 public:
  static T& current() {
    if (!*current_) *current_ = T::makeDefault();
    return **current_;
  }
  // `auto& ads = Kidoz::use<SimulatedKidoz>();`
  template <std::derived_from<T> Implementation>
  static Implementation& use() {
    auto made = std::make_unique<Implementation>();
    auto& result = *made;
    *current_ = std::move(made);
    return result;
  }

 private:
  static inline Static<std::unique_ptr<T>> current_;
};

}  // namespace engine
