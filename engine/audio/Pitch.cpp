/*
 * Turns note names and numbers into frequencies, and reads, evaluates and writes frequencies that
 * glide between timed keys. Reading lets in only keys with a frequency above 0 and times that do
 * not go back, and at() relies on both.
 */
#include "engine/audio/Pitch.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

std::optional<float> frequencyOf(const Json& json) {
  if (json.isText()) return pitchOf(json.text());
  const auto number = static_cast<float>(json.number());
  return number > 0 ? std::optional(number) : std::nullopt;
}

}  // namespace

std::optional<float> pitchOf(const std::string& note) {
  const std::string letters = "C D EF G A B";  // a note's position is its distance from C in semitones
  // A space would be found among the letters below, so it is refused here.
  if (note.size() < 2 || note[0] == ' ') return std::nullopt;
  // A letter that is not found becomes -1 in the conversion.
  auto semitone = static_cast<int>(letters.find(note[0]));
  if (semitone < 0) return std::nullopt;
  std::size_t next = 1;
  if (note[next] == '#') {
    ++semitone;
    ++next;
  }
  if (note[next] == 'b') {
    --semitone;
    ++next;
  }
  // Exactly one digit has to remain as the octave.
  if (next + 1 != note.size() || note[next] < '0' || note[next] > '9') return std::nullopt;
  const int octave = note[next] - '0';
  // Counts from A4, which is semitone 9 of octave 4. C5 gives 1 - 9/12 = 0.25 octaves, about
  // 523.25.
  return 440 * std::pow(2.0f, static_cast<float>(octave - 4) + static_cast<float>(semitone - 9) / 12);
}

float Pitch::at(double second) const {
  if (keys_.empty()) return 0;
  const auto time = static_cast<float>(second);
  // Finds the first key later than the time, so the two keys around it never share a time and the
  // division below is by more than 0. Two keys at one time make a jump.
  const auto after = std::upper_bound(keys_.begin(), keys_.end(), time, [](float t, auto& key) { return t < key.first; });
  if (after == keys_.begin()) return after->second;
  const auto before = std::prev(after);
  if (after == keys_.end()) return before->second;
  // From 200 at 0 seconds to 800 at 1 second, the middle is 200 * 4^0.5 = 400.
  return before->second * std::pow(after->second / before->second, (time - before->first) / (after->first - before->first));
}

bool Value<Pitch>::read(Pitch& value, const Json& json, ValueReader&) {
  std::vector<std::pair<float, float>> keys;
  // A single number or note is wrapped as one key at time 0.
  for (auto& key : json.isArray() ? json.items() : Json::Array{Json::array().add(0).add(json)}) {
    const auto frequency = frequencyOf(key[1]);
    const auto time = static_cast<float>(key[0].number());
    if (!frequency || (!keys.empty() && time < keys.back().first)) return false;
    keys.emplace_back(time, *frequency);
  }
  // Assigned only once all keys are read, so a failure leaves the old value as it was.
  value.keys_ = std::move(keys);
  return true;
}

Json Value<Pitch>::write(const Pitch& value) {
  auto json = Json::array();
  // Notes come out as frequencies, and a single value as a list with one key, which read()
  // accepts.
  for (auto& [time, frequency] : value.keys_) json.add(Json::array().add(time).add(frequency));
  return json;
}

}  // namespace engine
