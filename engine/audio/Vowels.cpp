/*
 * Computes how strongly a mouth lets a frequency through, as the sum of three resonance peaks that
 * glide from one vowel to the next.
 */
#include "engine/audio/Vowels.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {
namespace {

constexpr double kSmallMouth = 1.35;

using Rings = std::array<double, 3>;

Rings ringsOf(char vowel) {
  switch (vowel) {
    case 'e': return {400, 2000, 2700};
    case 'i': return {280, 2300, 3000};
    case 'o': return {450, 800, 2700};
    case 'u': return {320, 680, 2500};
    default: return {800, 1200, 2800};
  }
}

}  // namespace

double Vowels::passes(const std::string& vowels, double share, double frequency) {
  const auto last = vowels.empty() ? 0 : vowels.size() - 1;
  // For "uai" and a share of 0.75 this is 1.5: halfway from "a" to "i".
  const auto place = std::clamp(share, 0.0, 1.0) * static_cast<double>(last);
  const auto before = static_cast<std::size_t>(place);
  const auto from = ringsOf(vowels[before]), to = ringsOf(vowels[std::min(before + 1, last)]);
  constexpr Rings loudness{1, 0.7, 0.3}, width{130, 180, 260};
  // Lets a trace of each frequency through, even far from the peaks.
  double passed = 0.005;
  for (std::size_t i = 0; i < from.size(); ++i) {
    const auto ring = std::lerp(from[i], to[i], place - std::floor(place)) * kSmallMouth;
    // Full loudness at the resonance, half of it one width away.
    passed += loudness[i] / (1 + std::pow((frequency - ring) / width[i], 2));
  }
  return passed;
}

}  // namespace engine
