#pragma once

#include <string>

namespace engine {

// What makes a voice say "a" or "o": the frequencies at which the mouth resonates. The small mouths of this game have
// higher ones than a person's. Several vowels in a row, as in "uai", glide into one another.
class Vowels {
 public:
  // The gain for a frequency at a share (0…1) of the way through the vowels.
  static double passes(const std::string& vowels, double share, double frequency);
};

}  // namespace engine
