#pragma once

#include <vector>

#include "engine/types/Value.h"

namespace engine {

struct CurveKey {
  float time = 0;
  float value = 0;
  // Slopes of the curve before and after the key, in value per unit of time.
  float inTangent = 0;
  float outTangent = 0;
  // Kept for code that reads them back; they do not change the curve.
  float inWeight = 0;
  float outWeight = 0;

  bool operator==(const CurveKey&) const = default;
};

// A number that changes over time along a smooth line through a few keys: how a pop-in swells, how loud a sound is at a
// distance. Before the first key and after the last one the value stays the same; between keys it may overshoot.
// Content writes the keys as [time, value] or [time, value, inTangent, outTangent]; a single number makes a constant
// curve.
class Curve {
 public:
  Curve() = default;
  explicit Curve(std::vector<CurveKey> keys);

  static Curve constant(float value) { return Curve({{0, value}}); }
  static Curve linear(float fromTime, float fromValue, float toTime, float toValue);
  // Starts and ends slowly.
  static Curve smooth(float fromTime, float fromValue, float toTime, float toValue);

  float at(float time) const;  // 0 without any key

  // Keys are always in order of time. `add` and `replace` return the key's new index.
  const std::vector<CurveKey>& keys() const { return keys_; }
  int add(CurveKey key);
  int replace(int index, CurveKey key);  // -1, without a change, when there is no such key
  void remove(int index);
  void clear() { keys_.clear(); }

  // The time of the last key; 0 without any.
  float end() const { return keys_.empty() ? 0 : keys_.back().time; }

  bool operator==(const Curve&) const = default;

 private:
  std::vector<CurveKey> keys_;
};

template <>
struct Value<Curve> {
  static bool read(Curve& value, const Json& json, ValueReader& reader);
  static Json write(const Curve& value);
  static void copy(Curve& to, const Curve& from, ValueCopier&) { to = from; }
};

}  // namespace engine
