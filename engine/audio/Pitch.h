#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/types/Value.h"

namespace engine {

// The frequency of a note: 440 for "A4"; "C#5" and "Bb3" are a semitone above C5 and below B3. Empty for any other
// text.
std::optional<float> pitchOf(const std::string& note);

// A frequency that may glide. Content writes it as a number, as a note, or as a list of times and frequencies:
// [[seconds, "C4"], [seconds, 800]]. The frequency changes by equal ratios in equal times, as the ear expects it.
class Pitch {
 public:
  Pitch() = default;
  explicit Pitch(float frequency) : keys_{{0, frequency}} {}

  bool isGiven() const { return !keys_.empty(); }
  float at(double second) const;  // 0 when no frequency is given

 private:
  friend struct Value<Pitch>;
  std::vector<std::pair<float, float>> keys_;
};

template <>
struct Value<Pitch> {
  static bool read(Pitch& value, const Json& json, ValueReader& reader);
  static Json write(const Pitch& value);
  static void copy(Pitch& to, const Pitch& from, ValueCopier&) { to = from; }
};

}  // namespace engine
