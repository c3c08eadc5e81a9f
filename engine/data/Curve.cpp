/*
 * Evaluates a curve as cubic Hermite pieces between neighbouring keys, and reads and writes its
 * keys as JSON rows. The constructor and add keep the keys sorted by time, and the binary searches
 * in at and add depend on that.
 */
#include "engine/data/Curve.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

bool earlier(const CurveKey& a, const CurveKey& b) { return a.time < b.time; }

// Needs `from` to be earlier than `to`, or the division fails. Tangents are slopes per unit of
// time while t runs from 0 to 1, hence the factor `length`. From value 0 at time 0 to 10 at time 2
// with flat tangents, time 1 gives t = 0.5 and the value 5.
float between(const CurveKey& from, const CurveKey& to, float time) {
  const float length = to.time - from.time;
  const float t = (time - from.time) / length;
  const float t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.outTangent + (3 * t2 - 2 * t3) * to.value +
         (t3 - t2) * length * to.inTangent;
}

}  // namespace

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) { std::stable_sort(keys_.begin(), keys_.end(), earlier); }

Curve Curve::linear(float fromTime, float fromValue, float toTime, float toValue) {
  // Equal times would divide by zero, so the slope is 0 and the curve jumps.
  const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
  return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::smooth(float fromTime, float fromValue, float toTime, float toValue) { return Curve({{fromTime, fromValue}, {toTime, toValue}}); }

float Curve::at(float time) const {
  if (keys_.empty()) return 0;
  // Finds the first key strictly later than `time`, so the piece used has a length above 0. Of
  // several keys at one time, the last counts from that moment on.
  const auto next = std::upper_bound(keys_.begin(), keys_.end(), CurveKey{time}, earlier);
  if (next == keys_.begin()) return keys_.front().value;
  if (next == keys_.end()) return keys_.back().value;
  return between(*std::prev(next), *next, time);
}

int Curve::add(CurveKey key) {
  const auto place = std::upper_bound(keys_.begin(), keys_.end(), key, earlier);
  const auto added = keys_.insert(place, key);
  return static_cast<int>(added - keys_.begin());
}

int Curve::replace(int index, CurveKey key) {
  if (index < 0 || index >= static_cast<int>(keys_.size())) return -1;
  // A new time can move the key: among times 0, 1 and 2, replacing index 0 by a key at 1.5 returns
  // 1.
  remove(index);
  return add(key);
}

void Curve::remove(int index) {
  if (index >= 0 && index < static_cast<int>(keys_.size())) keys_.erase(keys_.begin() + index);
}

bool Value<Curve>::read(Curve& value, const Json& json, ValueReader&) {
  if (json.isNumber()) {
    value = Curve::constant(static_cast<float>(json.number()));
    return true;
  }
  if (!json.isArray()) return false;
  std::vector<CurveKey> keys;
  for (auto& item : json.items()) {
    // One bad row rejects the whole curve; `value` is still untouched, as the keys gather in a
    // separate list.
    if (item.size() < 2 || item.size() > 6) return false;
    for (auto& number : item.items())
      if (!number.isNumber()) return false;
    const auto number = [&](int index) { return static_cast<float>(item[index].number()); };
    keys.push_back({number(0), number(1), number(2), number(3), number(4), number(5)});
  }
  value = Curve(std::move(keys));
  return true;
}

Json Value<Curve>::write(const Curve& value) {
  auto json = Json::array();
  for (auto& key : value.keys()) {
    auto item = Json::array().add(key.time).add(key.value).add(key.inTangent).add(key.outTangent);
    // Weights go out as a pair, even if one is 0, so their positions in the row stay fixed.
    if (key.inWeight != 0 || key.outWeight != 0) item.add(key.inWeight).add(key.outWeight);
    json.add(item);
  }
  return json;
}

}  // namespace engine
