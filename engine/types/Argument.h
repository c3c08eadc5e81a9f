#pragma once

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {};
template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};

// Converts an object to a T. A class that many methods name may declare its own overload beside its forward
// declaration; files with such methods then need not include the class.
template <class T>
Ref<T> mortalAs(Mortal* mortal) {
  return Ref<T>(dynamic_cast<T*>(mortal));
}

// Returns the first that `matches` of `target` itself, its object, and that object's components.
Mortal* relatedMatching(Mortal* target, bool (*matches)(Mortal*));

// A value whose type is known only at run time: an argument of a method that is called by its name, or a value of a
// flow graph. Numbers turn into one another, an object into its component of the wanted class and back, a list element
// by element; any other value, such as a callback, must have exactly the wanted type.
class Argument {
 public:
  Argument() = default;
  template <class T>
  requires(!std::same_as<std::decay_t<T>, Argument>) Argument(T&& value) {
    using Plain = std::decay_t<T>;
    if constexpr (std::is_same_v<Plain, bool>) {
      value_ = value;
    } else if constexpr (std::is_enum_v<Plain>) {
      value_ = static_cast<std::int64_t>(value);
    } else if constexpr (std::is_integral_v<Plain>) {
      value_ = static_cast<std::int64_t>(value);
    } else if constexpr (std::is_floating_point_v<Plain>) {
      value_ = static_cast<double>(value);
    } else if constexpr (std::is_convertible_v<T, std::string>) {
      value_ = std::string(value);
    } else if constexpr (IsRef<Plain>::value) {
      value_ = asMortal(value.get());
    } else if constexpr (std::is_pointer_v<Plain>) {
      value_ = asMortal(value);
    } else {
      value_ = std::forward<T>(value);
    }
  }

  bool isNone() const { return !value_.has_value(); }
  template <class T>
  const T* exactly() const {
    return std::any_cast<T>(&value_);
  }

  // Returns the value as a T; none when it cannot be converted.
  template <class T>
  std::optional<T> as() const {
    if constexpr (std::is_same_v<T, Argument>) {
      return *this;
    } else if constexpr (std::is_same_v<T, bool>) {
      if (auto* flag = std::any_cast<bool>(&value_)) return *flag;
      if (auto number = asNumber()) return *number != 0;
    } else if constexpr (std::is_enum_v<T>) {
      if (auto number = asNumber()) return static_cast<T>(static_cast<std::int64_t>(*number));
    } else if constexpr (std::is_integral_v<T>) {
      if (auto* whole = std::any_cast<std::int64_t>(&value_)) return static_cast<T>(*whole);
      if (auto number = asNumber()) return static_cast<T>(*number);
    } else if constexpr (std::is_floating_point_v<T>) {
      if (auto number = asNumber()) return static_cast<T>(*number);
    } else if constexpr (IsRef<T>::value) {
      if (isNone()) return T();
      if (auto* mortal = std::any_cast<Ref<const Mortal>>(&value_)) return relatedTo<typename T::Target>(*mortal);
    } else if constexpr (std::is_pointer_v<T>) {
      if (isNone()) return nullptr;
      if (auto* mortal = std::any_cast<Ref<const Mortal>>(&value_)) return relatedTo<std::remove_pointer_t<T>>(*mortal).get();
    } else if (auto* exact = std::any_cast<T>(&value_)) {
      return *exact;
    } else if constexpr (IsList<T>::value) {
      if (auto* list = std::any_cast<std::vector<Argument>>(&value_)) return elementsAs<T>(*list);
    }
    return std::nullopt;
  }

 private:
  template <class T>
  static Ref<const Mortal> asMortal(T* target) {
    if constexpr (std::is_base_of_v<Mortal, T>) {
      return Ref<const Mortal>(target);
    } else {
      return Ref<const Mortal>(dynamic_cast<const Mortal*>(target));
    }
  }
  template <class T>
  static Ref<T> relatedTo(const Ref<const Mortal>& mortal) {
    const auto matches = [](Mortal* m) { return static_cast<bool>(mortalAs<T>(m)); };
    return mortalAs<T>(relatedMatching(const_cast<Mortal*>(mortal.get()), matches));
  }
  template <class List>
  static std::optional<List> elementsAs(const std::vector<Argument>& list) {
    List result;
    for (auto& element : list) {
      auto value = element.as<typename List::value_type>();
      if (!value) return std::nullopt;
      result.push_back(std::move(*value));
    }
    return result;
  }
  std::optional<double> asNumber() const {
    if (auto* whole = std::any_cast<std::int64_t>(&value_)) return static_cast<double>(*whole);
    if (auto* real = std::any_cast<double>(&value_)) return *real;
    if (auto* flag = std::any_cast<bool>(&value_)) return *flag ? 1 : 0;
    return std::nullopt;
  }

  std::any value_;
};

}  // namespace engine
