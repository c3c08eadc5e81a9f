#pragma once

#include <vector>

#include "engine/types/Value.h"

namespace engine {

struct CurveKey {
  float time = 0;
  float value = 0;
  // Slopes, in value a unit of time, on arriving at the key and on leaving it.
  float inTangent = 0;
  float outTangent = 0;
  // Kept for whoever reads them back; they change nothing.
  float inWeight = 0;
  float outWeight = 0;

  bool operator==(const CurveKey&) const = default;
};

// A number that changes over time along a smooth line through a few keys: how a pop-in swells, how loud a sound is at
// a distance. Before the first key and after the last one it stays as it is there; between them it may overshoot.
//
// Content writes the keys as [time, value] or [time, value, inTangent, outTangent]; a curve of one number is constant.
class Curve {
 public:
  Curve() = default;
  explicit Curve(std::vector<CurveKey> keys);

  static Curve constant(float value) { return Curve({{0, value}}); }
  static Curve linear(float fromTime, float fromValue, float toTime, float toValue);
  // Eases in and out.
  static Curve smooth(float fromTime, float fromValue, float toTime, float toValue);

  float at(float time) const;  // 0 without any key

  // Always in order of time. A key's place may change when it is replaced; both calls give the new one.
  const std::vector<CurveKey>& keys() const { return keys_; }
  int add(CurveKey key);
  int replace(int index, CurveKey key);  // -1, and nothing changes, when there is no such key
  void remove(int index);
  void clear() { keys_.clear(); }

  // When its last key is; 0 without any.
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
