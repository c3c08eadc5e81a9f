#pragma once

#include <compare>
#include <concepts>
#include <cstddef>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>

#include "engine/core/Mortal.h"

namespace engine {

// Thrown, and then logged by the frame loop, when game code reaches through a reference to something destroyed.
struct DeadReference : std::runtime_error {
  explicit DeadReference(const std::type_info& type);
};

// A reference that knows whether its target still lives: it reads as none from the destroy call on, but keeps its
// identity, so that a dying component can still find itself in tables. T may be a class or an interface.
template <class T>
class Ref {
 public:
  using Target = T;

  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (const Mortal* mortal = mortalOf(target)) {
      slot_ = mortal->lifeSlot();
      id_ = mortal->id();
    }
  }
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
      : target_(other.target_), slot_(other.slot_), id_(other.id_) {}

  T* get() const { return slot_ && slot_->id == id_ ? target_ : nullptr; }
  explicit operator bool() const { return get() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* target = get()) return *target;
    throw DeadReference(typeid(T));
  }

  // The same target seen as another class or interface; none when it is not one.
  template <class U>
  Ref<U> as() const {
    T* target = get();
    return target ? Ref<U>(dynamic_cast<U*>(target)) : Ref<U>();
  }

  // Identity: also true between two references to the same dead target.
  std::uint64_t id() const { return id_; }
  friend bool operator==(const Ref& a, const Ref& b) { return a.id_ == b.id_; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
  friend std::strong_ordering operator<=>(const Ref& a, const Ref& b) { return a.id_ <=> b.id_; }

 private:
  template <class U>
  friend class Ref;

  static const Mortal* mortalOf(T* target) {
    if (!target) return nullptr;
    if constexpr (std::is_base_of_v<Mortal, T>) {
      return target;
    } else {
      return dynamic_cast<const Mortal*>(target);
    }
  }

  T* target_ = nullptr;
  const LifeSlot* slot_ = nullptr;
  std::uint64_t id_ = 0;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  std::size_t operator()(const engine::Ref<T>& ref) const noexcept { return std::hash<std::uint64_t>()(ref.id()); }
};
