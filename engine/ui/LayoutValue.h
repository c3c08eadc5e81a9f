/*
 * Wraps a setting of a layout rule so that code, loaded data and copies all change it through one
 * assignment, which queues the layout only when the value differs.
 */
#pragma once

#include "engine/types/Value.h"
#include "engine/ui/Layout.h"

namespace engine {

// A field of a layout rule; setting it to another value runs the layout again.
template <class T>
class LayoutValue {
 public:
  LayoutValue(T value = {}) : value_(value) {}
  LayoutValue& operator=(T value) {
    if (value == value_) return *this;
    value_ = value;
    // The wrapper does not know which rule holds it, so it puts every rule on the waiting list.
    Layout::allOutdated();
    return *this;
  }
  operator const T&() const { return value_; }
  const T& operator*() const { return value_; }
  const T* operator->() const { return &value_; }

 private:
  T value_;
};

template <class T>
struct Value<LayoutValue<T>> {
  static bool read(LayoutValue<T>& value, const Json& json, ValueReader& reader) {
    // Reading into a copy keeps the old value when reading fails.
    T plain = value;
    if (!Value<T>::read(plain, json, reader)) return false;
    value = plain;
    return true;
  }
  static Json write(const LayoutValue<T>& value) { return Value<T>::write(value); }
  static void copy(LayoutValue<T>& to, const LayoutValue<T>& from, ValueCopier&) { to = static_cast<const T&>(from); }
};

}  // namespace engine
