/*
 * Looks up what a clip's track holds at a given time, blending numbers between neighbouring keys.
 */
#include "engine/motion/Clip.h"

#include <algorithm>

namespace engine {

std::string ClipPart::describe() const { return "\"" + field + "\" of \"" + node + (component.empty() ? "" : "@" + component) + "\""; }

// The last key that `time` has reached, or the first key before that.
const ClipKey& ClipTrack::keyAt(float time) const {
  // The search starts at the second key, so there must be at least one, and `prev` has a key to
  // return.
  const auto next = std::find_if(keys.begin() + 1, keys.end(), [&](const ClipKey& key) { return key.time > time; });
  return *std::prev(next);
}

glm::vec4 ClipTrack::numbersAt(float time) const {
  const auto& from = keyAt(time);
  // Past this line the next key lies later than `time`, so the division below can't be by zero.
  if (&from == &keys.back() || time <= from.time) return from.numbers;
  const auto& to = *(&from + 1);
  return glm::mix(from.numbers, to.numbers, eased(to.ease, (time - from.time) / (to.time - from.time)));
}

const ClipTrack* Clip::track(int part) const {
  const auto found = std::find_if(tracks.begin(), tracks.end(), [&](const ClipTrack& track) { return track.part == part; });
  return found == tracks.end() ? nullptr : &*found;
}

}  // namespace engine
