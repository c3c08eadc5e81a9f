#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/types/Value.h"

namespace engine {

// "A4" is 440 times a second, "C#5" and "Bb3" are above and below it; none for anything else.
std::optional<float> pitchOf(const std::string& note);

// A frequency that may glide. Content writes it as a number, as a note, or as a way through several of them:
// [[seconds, "C4"], [seconds, 800]]. It glides as the ear hears it, by equal ratios in equal times.
class Pitch {
 public:
  Pitch() = default;
  explicit Pitch(float frequency) : keys_{{0, frequency}} {}

  bool isGiven() const { return !keys_.empty(); }
  float at(double second) const;  // 0 when none is given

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
