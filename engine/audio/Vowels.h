#pragma once

#include <string>

namespace engine {

// What makes a voice say "a" or "o": the pitches at which its mouth rings. The small mouths of this game ring higher
// than a person's. Several vowels in a row, as in "uai", glide into one another.
class Vowels {
 public:
  // How much of a frequency passes, at a share (0…1) of the way through the vowels.
  static double passes(const std::string& vowels, double share, double frequency);
};

}  // namespace engine
