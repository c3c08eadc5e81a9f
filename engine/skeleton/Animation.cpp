/*
 * Finds the value of a timeline at a given time: bones and colours blend between keys, pictures
 * switch.
 */
#include "engine/skeleton/Animation.h"

#include <algorithm>

namespace engine {

glm::vec4 Timeline::at(float time) const {
  // Needs at least one key; times outside the keys hold the nearest value.
  if (keys.size() == 1 || time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const PoseKey& key) { return t < key.time; });
  const auto& from = *(next - 1);
  if (from.curve == KeyCurve::Stepped) return from.value;
  float share = (time - from.time) / (next->time - from.time);
  // Eases in and out: a share of 0.25 becomes 0.15625, while 0.5 stays 0.5.
  if (from.curve == KeyCurve::Smooth) share = share * share * (3 - 2 * share);
  return from.value + (next->value - from.value) * share;
}

const std::string* AttachmentTimeline::at(float time) const {
  // The last match wins, so keys must be in order of time.
  const std::string* name = nullptr;
  for (auto& key : keys)
    if (key.time <= time) name = &key.name;
  return name;
}

}  // namespace engine
